/*
 * Picks out of the bag what the island can use: each list comes from one pass through the bag with
 * its own test, so it keeps the bag's order. Pet food, fertiliser and eggs depend on state besides
 * the item, such as whether the player cares for pets. Seeds, supplements and tackle also list
 * sealed items, under a notice in place of their comment. The last function asks instead whether
 * new items would fit.
 */
#include "state/island_items.h"

#include <algorithm>

#include "engine/base/global.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/island.h"
#include "state/island_settings.h"
#include "state/sealed_food.h"

namespace morva::IslandItems {
namespace {

ItemBag& bag() { return customer().part<ItemBag>(); }

Items those(auto&& wanted) {
  Items found;
  std::ranges::copy_if(bag().itemBag(), std::back_inserter(found),
                       [&](const auto& item) { return wanted(*item); });
  return found;
}

/// Those that are sealed are listed, and say so.
Items labelled(Items items) {
  for (const auto& item : items) {
    if (!item->isSeal()) continue;
    // The kind is const and may be shared with other items, so a copy gets the notice and only
    // this item is pointed to it.
    ItemDB kind = *item->kind;
    kind.comment = "未実装のアイテムです";
    item->kind = std::make_shared<const ItemDB>(std::move(kind));
  }
  return items;
}

bool isOneOf(int32 value, std::initializer_list<int32> all) {
  return std::ranges::find(all, value) != all.end();
}

/// Pets eat them and plants grow by them, whatever kind they are.
bool isAsked(int32 id) {
  // 9225 serves both: a player who only cares for pets is offered 9225 but not 9305.
  const auto& island = customer().part<IslandState>();
  return (island.caresForPets && isOneOf(id, {9307, 9308, 9225})) ||
         (island.cultivates && isOneOf(id, {9305, 9306, 9225}));
}

}  // namespace

Items getFoodFertilizer(int32 kinds) {
  // FF_TYPE_WONDER itself still passes; FF_TYPE_SEED lies above it and gives an empty list.
  if (kinds <= 0 || kinds > FF_TYPE_WONDER) return {};
  // One shared bit is enough: kinds 0x11 takes an item whose range is 0x10. isAsked replaces only
  // this test of the range; type, seal and usability still count.
  return those([=](const Item& item) {
    return isOneOf(item.type(),
                   {ItemDB::TYPE_HEAL, ItemDB::TYPE_GOODS, ItemDB::TYPE_TROVE, ItemDB::TYPE_ORE}) &&
           (item.kind->range & kinds || isAsked(item.id)) && !item.isSeal() &&
           CheckIsUseableFoodAndFertilizer(item.id);
  });
}

Items GetSeed() {
  return labelled(those([](const Item& item) {
    return item.type() == ItemDB::TYPE_TROVE && item.kind->range & FF_TYPE_SEED;
  }));
}

Items GetSupplement() {
  return labelled(those([](const Item& item) { return item.id >= 19900 && item.id <= 19955; }));
}

Items GetFishingItem(int32 tackle) {
  constexpr std::pair<int32, int32> kTypes[] = {{FISHING_ITEM_ROD, ItemDB::TYPE_SWORD},
                                                {FISHING_ITEM_FLOAT, ItemDB::TYPE_SPECIAL},
                                                {FISHING_ITEM_FEED, ItemDB::TYPE_TROVE}};
  // The bit and the type must match in the same pair: tackle 5 takes fishing items of TYPE_SWORD
  // and TYPE_TROVE but none of TYPE_SPECIAL, and 0 takes nothing.
  return labelled(those([=](const Item& item) {
    return item.isFishingItem() && std::ranges::any_of(kTypes, [&](const auto& kind) {
             return kind.first & tackle && kind.second == item.type();
           });
  }));
}

Items getPetSkillEgg() {
  constexpr int32 kFirst = 70001;
  // Both ends of the range count, and lastEgg can be moved by the archive. Sealed eggs are left
  // out except for a game master.
  return those([](const Item& item) {
    return item.id >= kFirst && item.id <= islandSettings().lastEgg && item.kind->buyPrice == 0 &&
           (!item.isSeal() || isGameMaster());
  });
}

bool isAddIslandItem(const std::map<int32, int32>& items) {
  // One local Packing takes the whole map, so the items are tried together and not each alone. The
  // first that doesn't fit ends the search; an empty map fits.
  Packing then = bag().packing();
  return std::ranges::all_of(items, [&](const auto& item) {
    const auto& [id, count] = item;
    return CheckIslandChargeItem(id) || then.add({.id = id, .flag = ItemPacket::STACKABLE}, count);
  });
}

}  // namespace morva::IslandItems
