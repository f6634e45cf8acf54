/*
 * Gathers the rows that each category of an island list offers. A table pairs every category with
 * a label, a function that builds its rows afresh on each call, and the text for an empty list.
 * Rows for placed things, ready things and paid items go through add(), which turns an item number
 * and a count into an Item; eggs come straight from the bag, and food, seeds and the like from
 * IslandItems.
 */
#include "island/inventory/categories.h"

#include <map>

#include "foundation/localized_text.h"
#include "island/land/island_area_manager.h"
#include "island/things/island_object_manager.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/island.h"
#include "state/island_items.h"
#include "state/island_settings.h"

namespace morva {
namespace {

using Items = ItemBag::Items;
using enum IslandCategory;

/// In the bag's lists the islands' own types would mean weapons and clothes.
void add(Items& items, int32 item, int32 count, int32 uuid = 0) {
  // Unknown items and counts below 1 give no row. The kind is copied before its type changes, so
  // the shared data keeps its own.
  const auto kind = FindIslandItemData(item);
  if (!kind || count < 1) return;
  ItemDB shown = *kind;
  shown.type = ItemDB::TYPE_ISLAND_THING;
  items.push_back(std::make_shared<Item>(std::make_shared<const ItemDB>(std::move(shown)), count));
  items.back()->uuid = uuid;
  items.back()->flag = ItemPacket::STACKABLE;  // the kind's own bits say how it strolls
}

Items placed() {
  // The map merges equal items and orders the rows by item number. Such rows have uuid 0, as they
  // stand for a kind and not for one thing.
  std::map<int32, int32> counts;
  for (const auto& [uuid, thing] : IslandObjectManager::Instance()->getIslandObjList())
    ++counts[thing->item()];
  Items items;
  for (const auto [item, count] : counts) add(items, item, count);
  return items;
}

Items placedApart() {
  Items items;
  for (const auto& [uuid, thing] : IslandObjectManager::Instance()->getIslandObjList())
    add(items, thing->item(), 1, uuid);
  return items;
}

/// One row for each kind, however many stacks there are.
Items ready() {
  // Stacks of 5 and 3 of the same item become one row with 8.
  std::map<int32, int32> counts;
  for (const auto& item : customer().part<ItemBag>().itemBag())
    if (item->type() == ItemDB::TYPE_TROVE) counts[item->id] += item->getHaveNum();
  Items items;
  for (const auto [item, count] : counts) add(items, item, count);
  return items;
}

Items eggs() {
  // These are the bag's own items, not copies made by add(), so they keep their uuid and type.
  Items items;
  std::ranges::copy_if(
      customer().part<ItemBag>().itemBag(), std::back_inserter(items), [](const auto& item) {
        return item->type() == ItemDB::TYPE_EGG && item->id <= islandSettings().lastEgg;
      });
  return items;
}

// The table holds plain functions without parameters, so the choice between land and other paid
// items is made by the template argument. The two lists never share an item.
template <bool isLand>
Items paid() {
  Items items;
  for (const auto& [item, count] : customer().part<IslandState>().paidItems)
    if (IslandAreaManager::isLand(item) == isLand) add(items, item, count);
  return items;
}

template <int32 kind>
Items food() {
  return IslandItems::getFoodFertilizer(kind);
}

constexpr const char* kNoThing = "island_object_none"_text;
// Food for pets and fertilizer for plants of the same sort call the same function and differ in
// category and label. Rows without a fourth entry use the default text of IslandCategoryInfo.
constexpr IslandCategoryInfo kCategories[] = {
    {PLACED, "island_item_set"_text, placed, kNoThing},
    {PLACED_APART, "island_item_set"_text, placedApart, kNoThing},
    {READY, "island_item_set_yet"_text, ready, "island_object_none_ready"_text},
    {PAID, "island_item_set_yet_ch"_text, paid<false>, kNoThing},
    {EGGS, "egg"_text, eggs},
    {LANDS, "island"_text, paid<true>, "no_island"_text},

    {MEAT, "food_type_meat"_text, food<IslandItems::FF_TYPE_MEAT>},
    {FISH, "food_type_fish"_text, food<IslandItems::FF_TYPE_FISH>},
    {VEGETABLES, "food_type_veget"_text, food<IslandItems::FF_TYPE_VEGETABLES>},
    {DRINKS, "food_type_drink"_text, food<IslandItems::FF_TYPE_DRINK>},
    {MINERALS, "food_type_mineral"_text, food<IslandItems::FF_TYPE_MINERAL>},
    {WONDERS, "food_type_wonder"_text, food<IslandItems::FF_TYPE_WONDER>},
    {SUPPLEMENTS, "supplement"_text, IslandItems::GetSupplement, "not_found_material"_text},
    {SKILL_EGGS, "egg"_text, IslandItems::getPetSkillEgg},

    {SEEDS, "seed"_text, IslandItems::GetSeed},
    {MEAT_FERTILIZER, "cultivaiton_topic_meat"_text, food<IslandItems::FF_TYPE_MEAT>},
    {FISH_FERTILIZER, "cultivaiton_topic_fish"_text, food<IslandItems::FF_TYPE_FISH>},
    {VEGETABLE_FERTILIZER, "cultivaiton_topic_vegetable"_text,
     food<IslandItems::FF_TYPE_VEGETABLES>},
    {DRINK_FERTILIZER, "cultivaiton_topic_drink"_text, food<IslandItems::FF_TYPE_DRINK>},
    {MINERAL_FERTILIZER, "cultivaiton_topic_mineral"_text, food<IslandItems::FF_TYPE_MINERAL>},
    {WONDER_FERTILIZER, "cultivaiton_fertilizer_wonder"_text, food<IslandItems::FF_TYPE_WONDER>},
};

}  // namespace

const IslandCategoryInfo& IslandCategoryInfo::of(IslandCategory category) {
  // The result of the search is used without a test, so a new category needs its row in the table.
  return *std::ranges::find(kCategories, category, &IslandCategoryInfo::category);
}

}  // namespace morva
