// What a player typed, before others read it.
#pragma once
#include <string>
#include <string_view>

namespace morva {

struct WordCheckRules {
  /// Whoever plays now: game masters may say anything.
  bool (*isGameMaster)() = [] { return false; };
  bool patterns = true;           // mask the banned words as they are typed
  bool symbolCharacters = false;  // and a few words written in look-alikes
};
WordCheckRules& wordCheckRules();

/// The text with "*" in place of each character of banned words, however they are written, of long
/// rows of pictographs, and of eight and more digits. A row of digits may go on from the text that
/// was checked before, whoever asked: check what the player confirmed, not each keystroke.
std::string string_searchNGWord(std::string_view text);

/// The same for what players say or write to each other, which loses control characters, too.
std::string cleaned(std::string_view typed);

/// Whether a name claims to belong to the game's staff.
bool CheckIfContainsGMWord(std::string_view text);

/// Whether nothing is masked in a name. It stands alone: digits that were said before it don't go
/// on in it.
bool isUnmasked(std::string_view name);

/// Whether a name or a notice may stand as it was typed: it is unmasked, and not the staff's.
bool isPresentable(std::string_view text);

/// The same for the name of what players found, a guild or an island, which speaks their language.
bool mayBeNamed(std::string_view name);

/// True for a character's name without the words that those editions reserve.
bool KRCheckCharCreateWord(std::string_view name);
bool CNCheckCharCreateWord(std::string_view name);

}  // namespace morva
