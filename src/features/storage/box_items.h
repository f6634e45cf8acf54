// A box of the storage, the account's or the guild's, as its menus list it.
#pragma once
#include "state/item.h"
#include "state/storage.h"

namespace morva {

/// Of one page of the bag's menu, by ItemBag::Menu and Filter, and like there in parts of 99.
/// What is of one kind stands together: full stacks and refined equipment first, and what has a
/// star before what has none.
std::vector<ItemRef> itemsOf(const StorageBox& box, int32 menu, uint32 filter = 0);

}  // namespace morva
