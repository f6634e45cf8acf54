// Cleaning what a player typed, for where it goes.
#pragma once
#include <string>
#include <string_view>

namespace morva {

enum TrimUse { TRIM_NAME, TRIM_CHAT, TRIM_PARTNER };

/// Names lose blanks and control characters, everything else just the latter; partner texts get a
/// wide comma. `ends` takes the blanks around the text away first.
std::string Trim2(std::string_view text, TrimUse use, bool ends = true);
/// A name without characters that nobody sees.
std::string Trim3(std::string_view name);
/// Without the characters that old servers can't store, emoji above all; `by` takes their places.
std::string RemoveUTF8MoreThan3Bytes(std::string_view text, std::string_view by = "");
/// What to look for, by a field's text: fields take blanks that no line breaks at, names have plain
/// ones, and keyboards add some at the end.
std::string searchWord(std::string_view typed);
/// Whether a name has that word in it, in capitals or not.
bool mentions(std::string_view name, std::string_view word);
/// In one line.
std::string wordNormalization(std::string_view text);

/// Four digits.
bool CheckValidGroupChatRoomPassword(std::string_view password);

}  // namespace morva
