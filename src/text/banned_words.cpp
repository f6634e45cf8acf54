#include "text/banned_words.h"

#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/task/worker.h"
#include "foundation/lines.h"
#include "foundation/setting.h"
#include "foundation/text.h"
#include "text/spelling_variants.h"

namespace morva {
namespace {

using Words = BannedWords::Words;
using Lists = std::shared_ptr<const BannedWords>;

struct Loaded {
  Lists lists = std::make_shared<BannedWords>();
};
Global<Loaded> loaded;

constexpr const char* kLanguages[] = {"jp", "en", "en", "kr", "tw", "th"};  // by their numbers

/// A word a line, exactly as it stands there.
void addWords(ByteView file, const SpellingVariants& variants, Words& words) {
  for (auto line : linesOf(fileText(file))) {
    if (line.empty()) continue;
    auto word = toUtf16(line);
    std::ranges::move(variants.of(word, variants.flag(word)), std::back_inserter(words));
  }
}

Lists readLists(const ReadWordEntry& read, const std::string& language,
                const SpellingVariants& variants) {
  Words banned, safe;
  const std::pair<std::string, Words*> entries[] = {
      {"ng/ng_word.dat", &banned},
      {"ng/ng_word_" + language + ".dat", &banned},
      {"safe/safe_word.dat", &safe},
      {"safe/safe_word_" + language + ".dat", &safe},
  };
  for (auto& [name, words] : entries) {
    auto file = read(name);
    if (!file) {
      logError("the word archive has no {}", name);
      return std::make_shared<BannedWords>(banned, safe, false);
    }
    addWords(*file, variants, *words);
  }
  return std::make_shared<BannedWords>(banned, safe, true);
}

}  // namespace

BannedWords::BannedWords(const Words& bannedWords, const Words& safeWords, bool complete)
    : complete(complete),
      banned(bannedWords, WordMatcher::Case::Exact),
      safe(safeWords, WordMatcher::Case::Exact),
      bannedAnyCase(bannedWords, WordMatcher::Case::Ignored),
      safeAnyCase(safeWords, WordMatcher::Case::Ignored) {}

std::u16string BannedWords::masked(std::u16string text) const {
  if (!complete) return text;
  std::u16string typed = text, searched = text;
  if (bannedAnyCase.cover(text).empty()) return text;
  for (auto [begin, size] : safeAnyCase.cover(searched))
    text.replace(begin, size, typed, begin, size);
  return text;
}

const BannedWords& bannedWords() { return *loaded->lists; }

Task<bool> ReadNGWordAsync(ReadWordEntry read) {
  const size_t language = std::min<size_t>(Setting::GetAppLanguage(), std::size(kLanguages) - 1);
  loaded->lists = co_await onWorker(
      [read = std::move(read), code = kLanguages[language], variants = SpellingVariants()] {
        return readLists(read, code, variants);
      });
  co_return loaded->lists->complete;
}

std::string convertNGWordStr(std::string_view text) {
  return toUtf8(bannedWords().masked(toUtf16(text)));
}

}  // namespace morva
