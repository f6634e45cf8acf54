// Finds any of many words in a text.
#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/types.h"

namespace morva {

class WordMatcher {
 public:
  enum class Case { Ignored, Exact };
  /// Empty words, and such of "*" alone, are left out: they'd be found in what was covered.
  explicit WordMatcher(const std::vector<std::u16string>& words, Case letters);

  struct Match {
    size_t begin, size;
  };
  /// Covers the leftmost match with "*" and begins anew, until there is none. Where several words
  /// match, the one that stands first in the list counts, be it shorter.
  std::vector<Match> cover(std::u16string& text) const;
  /// Puts `by` in place of every unit of every match; matches may overlap.
  void coverAll(std::u16string& text, char16_t by) const;

 private:
  static constexpr uint32 kNone = UINT32_MAX;
  /// Calls `visit(size, word)` for each word that begins at that place, the shortest first.
  template <class Visit>
  void matchesAt(std::u16string_view text, size_t at, Visit visit) const;
  char16_t unit(char16_t c) const;

  Case _letters;
  size_t _longest = 0;
  std::unordered_map<uint64, uint32> _next;  // from a node by a unit to another; 0 is the start
  std::vector<uint32> _word{kNone};          // that ends at a node: its place in the list
};

}  // namespace morva
