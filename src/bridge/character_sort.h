// The order in which a player lined up the account's characters.
#pragma once
#include <vector>

#include "engine/base/types.h"

namespace morva::CharacterSort {

/// At each place the character's place in the server's list. The server's own order unless the
/// stored one names each of `count` characters once.
std::vector<int32> GetSortArray(int32 count);
void SetSortArray(const std::vector<int32>& order);

// The server's list, of `count` characters so far, changed.
void added(int32 count);  // one at its end
void removed(int32 place, int32 count);

}  // namespace morva::CharacterSort
