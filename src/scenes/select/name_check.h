// Which names a character may bear.
#pragma once
#include <string>

namespace morva {

/// False for a name that anything would have to be taken away from: blanks, characters that old
/// servers can't store, banned words, words of the game's staff.
bool CheckNameString(const std::string& name);

}  // namespace morva
