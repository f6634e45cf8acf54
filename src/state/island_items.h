// What of the bag is of use on the island.
#pragma once
#include <map>

#include "state/bag.h"

namespace morva::IslandItems {

using Items = ItemBag::Items;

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

/// Whether all of these fit, by item and how many. What is paid for lies elsewhere.
bool isAddIslandItem(const std::map<int32, int32>& items);

}  // namespace morva::IslandItems
