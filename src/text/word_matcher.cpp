/*
 * Finds listed words in a text by walking a tree of units. The constructor builds the tree,
 * matchesAt follows it from one place until no branch goes on, and cover and coverAll write over
 * what it reports. Words and text both pass through unit, so a change there applies to both sides.
 */
#include "text/word_matcher.h"

#include <unicode/uchar.h>

#include <algorithm>

namespace morva {

char16_t WordMatcher::unit(char16_t c) const {
  if (c == u'\u00A0') c = u' ';  // as fields type it
  return _letters == Case::Exact ? c : char16_t(u_foldCase(c, U_FOLD_CASE_DEFAULT));
}

WordMatcher::WordMatcher(const std::vector<std::u16string>& words, Case letters)
    : _letters(letters) {
  for (uint32 word = 0; word < words.size(); ++word) {
    if (words[word].find_first_not_of(u'*') == std::u16string::npos) continue;
    uint32 node = 0;
    for (char16_t c : words[word]) {
      // The next free node is the size of _word: "ab" and "ac" give nodes 1, 2 and 3, sharing 1
      // for the a.
      auto [next, isNew] = _next.try_emplace(uint64(node) << 16 | unit(c), uint32(_word.size()));
      if (isNew) _word.push_back(kNone);
      node = next->second;
    }
    _word[node] = std::min(_word[node], word);
    _longest = std::max(_longest, words[word].size());
  }
}

template <class Visit>
void WordMatcher::matchesAt(std::u16string_view text, size_t at, Visit visit) const {
  uint32 node = 0;
  for (size_t i = at; i < text.size(); ++i) {
    auto next = _next.find(uint64(node) << 16 | unit(text[i]));
    if (next == _next.end()) return;
    node = next->second;
    if (_word[node] != kNone) visit(i + 1 - at, _word[node]);
  }
}

std::vector<WordMatcher::Match> WordMatcher::cover(std::u16string& text) const {
  std::vector<Match> matches;
  for (size_t at = 0; at < text.size();) {
    uint32 first = kNone;
    size_t size = 0;
    matchesAt(text, at, [&](size_t its, uint32 word) {
      if (word < first) first = word, size = its;
    });
    if (first == kNone) {
      ++at;
      continue;
    }
    // Matches stand in the order they were found and may overlap: "b" and "a*" in "ab" give {1,
    // 1}, then {0, 2}.
    matches.push_back({at, size});
    text.replace(at, size, size, u'*');
    at -= std::min(at, _longest);  // a word with a "*" may match from further left now
  }
  return matches;
}

void WordMatcher::coverAll(std::u16string& text, char16_t by) const {
  // The search reads the untouched text, so "ab" and "bc" both match in "abc".
  std::u16string covered = text;
  for (size_t at = 0; at < text.size(); ++at)
    matchesAt(text, at, [&](size_t size, uint32) { covered.replace(at, size, size, by); });
  text = std::move(covered);
}

}  // namespace morva
