// What of the bag is of use on the island. What the player picks up and puts down there changes the
// bag as it is shown, at once; the server hears of it by the island's own requests.
#pragma once
#include <map>

#include "engine/base/callback_list.h"
#include "features/item/item_manager.h"

namespace morva::IslandItems {

using Items = ItemManager::Items;

/// Of food and fertiliser; the bits of an item's range.
enum Kind : int32 {
  FF_TYPE_MEAT = 1,
  FF_TYPE_FISH = 0x10,
  FF_TYPE_VEGETABLES = 0x100,
  FF_TYPE_DRINK = 0x1000,
  FF_TYPE_MINERAL = 0x10000,
  FF_TYPE_WONDER = 0x100000,
  FF_TYPE_SEED = 0x1000000
};
enum Tackle : int32 { FISHING_ITEM_ROD = 1, FISHING_ITEM_FLOAT = 2, FISHING_ITEM_FEED = 4 };

// In the bag's order
/// Of these kinds, and what pets and plants take whatever it is, while the player cares for them.
Items getFoodFertilizer(int32 kinds);
Items GetSeed();
Items GetSupplement();
/// Bits of Tackle.
Items GetFishingItem(int32 tackle);
/// Eggs that teach a pet a skill.
Items getPetSkillEgg();

int32 getItemSlotNum(int32 id);
/// One of the smallest stack.
void useIslandItem(int32 id);
/// Whether all of these fit, by item and how many. What is paid for lies elsewhere.
bool isAddIslandItem(const std::map<int32, int32>& items);
/// False when they don't fit.
bool addIslandItem(int32 id, int32 count);
/// The bag is as the server tells it, without these changes: who made them does so again.
CallbackList<>& onBagRead();

}  // namespace morva::IslandItems
