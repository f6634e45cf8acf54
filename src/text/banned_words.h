// The words that players must not say to others, and those that only look like them.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/bytes.h"
#include "engine/task/task.h"
#include "text/word_matcher.h"

namespace morva {

/// Both lists with all variants of their words, to be found letter by letter or in any case.
struct BannedWords {
  using Words = std::vector<std::u16string>;
  explicit BannedWords(const Words& bannedWords = {}, const Words& safeWords = {},
                       bool complete = false);

  /// Every banned word becomes "*", but for what a safe word covers. The length stays. Nothing
  /// changes until the lists are complete.
  std::u16string masked(std::u16string text) const;

  bool complete;
  WordMatcher banned, safe, bannedAnyCase, safeAnyCase;
};
const BannedWords& bannedWords();

/// Gives an entry of the word archive, or none. It runs on another thread.
using ReadWordEntry = std::function<std::optional<Bytes>(const std::string& entry)>;
/// Reads the lists anew. False when an entry is missing: the words before it still count for
/// string_searchNGWord.
Task<bool> ReadNGWordAsync(ReadWordEntry read);

std::string convertNGWordStr(std::string_view text);

}  // namespace morva
