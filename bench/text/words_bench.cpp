// Masking banned words, beside one precompiled regular expression of the same words.
#include <benchmark/benchmark.h>
#include <unicode/regex.h>

#include "engine/base/random.h"
#include "foundation/text.h"
#include "text/banned_words.h"
#include "text/spelling_variants.h"

namespace morva {
namespace {

// Compares BannedWords::masked with an ICU regular expression that joins the same words by '|'.
// Both work on one Sample, made once from a fixed random seed: the spelling variants of 1000
// random words, and a line of random words with one of the variants put in. After its loop the
// second benchmark checks that its masked line equals the one from BannedWords.
struct Sample {
  Sample() {
    seedRandom(1);
    SpellingVariants variants;
    auto made = [](int32 length) {
      std::u16string word;
      while (length--) word += char16_t(randomBetween(u'a', u'z' + 1));
      return word;
    };
    for (int i = 0; i < 1000; ++i) {
      auto word = made(randomBetween(4, 9));
      for (auto& variant : variants.of(word, variants.flag(word))) words.push_back(variant);
    }
    while (line.size() < 90) line += made(randomBetween(2, 8)) + u' ';
    // The line has at least 90 units here, so position 40 is inside it, and at least one word is
    // there to be masked.
    line.replace(40, words[40].size(), words[40]);
  }
  BannedWords::Words words;
  std::u16string line;
};
const Sample& sample() {
  static const Sample made;
  return made;
}

void masksWords(benchmark::State& state) {
  BannedWords words(sample().words, {}, true);
  for (auto _ : state) benchmark::DoNotOptimize(words.masked(sample().line));
}
BENCHMARK(masksWords);

void masksWordsByRegularExpression(benchmark::State& state) {
  icu::UnicodeString pattern;
  for (auto& word : sample().words)
    pattern.append(pattern.isEmpty() ? u'(' : u'|').append(word.data(), int32(word.size()));
  pattern.append(u')');
  UErrorCode error = U_ZERO_ERROR;
  icu::RegexMatcher matcher(pattern, UREGEX_CASE_INSENSITIVE, error);
  icu::UnicodeString line;
  for (auto _ : state) {
    line.setTo(sample().line.data(), int32(sample().line.size()));
    // Each hit changes the line, so the matcher starts over from its beginning; as many asterisks
    // go in as units come out.
    for (matcher.reset(line); matcher.find(); matcher.reset(line)) {
      int32 begin = matcher.start(error), size = matcher.end(error) - begin;
      line.replace(begin, size, icu::UnicodeString(size, u'*', size));
    }
  }
  auto mine = BannedWords(sample().words, {}, true).masked(sample().line);
  if (U_FAILURE(error) || line != icu::UnicodeString(mine.data(), int32(mine.size())))
    state.SkipWithError("another result");
}
BENCHMARK(masksWordsByRegularExpression);

}  // namespace
}  // namespace morva
