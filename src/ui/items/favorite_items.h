// Premium items that the player marked: they come first in their lists.
#pragma once
#include "state/item.h"

namespace morva {

bool GetFavoriteItemFlag(int32 id);
void ReplaceFavoriteItemFlag(int32 id);
std::vector<ItemRef> SortFavoriteItem(std::vector<ItemRef> items);

}  // namespace morva
