/*
 * Turns the raw contents of the storage into the rows that a list shows. storedItems makes one
 * entry for each stack in an available box, with what is needed to sort and search it; merged
 * joins equal things across boxes and sorts them; rowsOf then picks those of one menu page, filter
 * and search text. The table of kinds ties the steps together: its group decides the order, its
 * bit answers to the filters from kindsOf, and its header stands above the equipment. Nothing is
 * kept between calls, so after a change in the storage the steps have to be run again in this
 * order.
 */
#include "features/storage/stored_list.h"

#include <algorithm>
#include <map>

#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "state/bag.h"
#include "state/master/item_reading.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"
#include "text/conversions.h"
#include "text/typed_text.h"

namespace morva {
namespace {

/// Where a page lists things of a type, by what its filter finds them, and what stands above them.
struct StoredKind {
  // group is the sort position, lowest first, and bit is matched against the filter mask. Several
  // types may share a bit: TYPE_SWORD and TYPE_ISLAND_SWORD both have 1, so the sword filter finds
  // both. All eight bits of the uint8 are in use. Groups 10 to 12 occur twice; merged sorts these
  // together, and rowsOf takes out a single menu page afterwards.
  int32 type, group;
  uint8 bit;
  const char* header;
} constexpr kStoredKinds[] = {
    {ItemDB::TYPE_BODY, 0, 32, "storage_integration_sort_weapon_partition_body"_text},
    {ItemDB::TYPE_APPEND, 1, 64, "storage_integration_sort_weapon_partition_head"_text},
    {ItemDB::TYPE_SWORD, 2, 1, "storage_integration_sort_weapon_partition_sword"_text},
    {ItemDB::TYPE_SWORD_ISLAND, 2, 1, "storage_integration_sort_weapon_partition_sword"_text},
    {ItemDB::TYPE_BOW, 3, 2, "storage_integration_sort_weapon_partition_bow"_text},
    {ItemDB::TYPE_CLAW, 4, 4, "storage_integration_sort_weapon_partition_nail"_text},
    {ItemDB::TYPE_WAND, 5, 8, "storage_integration_sort_weapon_partition_rod"_text},
    {ItemDB::TYPE_MISSILE, 6, 16, "storage_integration_sort_weapon_partition_throw"_text},
    {ItemDB::TYPE_SPECIAL, 7, 128, "storage_integration_sort_weapon_partition_special"_text},
    {ItemDB::TYPE_ISLAND_SWORD, 8, 1,
     "storage_integration_sort_weapon_partition_island_sword"_text},
    {ItemDB::TYPE_ISLAND_BOW, 9, 2, "storage_integration_sort_weapon_partition_island_bow"_text},
    {ItemDB::TYPE_ISLAND_CLAW, 10, 4, "storage_integration_sort_weapon_partition_island_nail"_text},
    {ItemDB::TYPE_ISLAND_WAND, 11, 8, "storage_integration_sort_weapon_partition_island_rod"_text},
    {ItemDB::TYPE_ISLAND_MISSILE, 12, 16,
     "storage_integration_sort_weapon_partition_island_throw"_text},
    {ItemDB::TYPE_ISLAND_BODY, 13, 32,
     "storage_integration_sort_weapon_partition_island_body"_text},
    {ItemDB::TYPE_ISLAND_APPEND, 14, 64,
     "storage_integration_sort_weapon_partition_island_head"_text},
    {ItemDB::TYPE_RELIC_CRYSTA, -1, 4, ""},
    {ItemDB::TYPE_CRYSTAL, 10, 1, ""},
    {ItemDB::TYPE_ALCRYSTAL, 11, 2, ""},
    {ItemDB::TYPE_ORE, 12, 8, ""},
};
// For types that the table doesn't list. They sort to the front with -1 and carry the mask that
// also stands for no filter.
constexpr StoredKind kOther{0, -1, kAllKinds, ""};

const StoredKind& kindOf(int32 type) {
  const auto known = std::ranges::find(kStoredKinds, type, &StoredKind::type);
  return known == std::end(kStoredKinds) ? kOther : *known;
}

// ---- Names

struct Reading {
  // place is computed from reading, so it has to be declared after it; members are initialized in
  // the order of their declaration.
  std::string reading, spelling, place = sortKey(reading);
};
Reading sortReadingOf(const Item& item) {
  if (Setting::GetAppLanguage() != Setting::LANGUAGE_JAPAN) return {item.kind->name, ""};
  return {soundOf(item), soundAsWritten(item)};
}

/// Refined equipment follows the plain one.
auto place(const StoredItem& one) {
  // Compared from left to right: group, sort key, item id, then the refinement of equipment or the
  // box of anything else. The view points into the entry and lives only for one comparison, as the
  // sort calls this anew each time.
  const Item& item = *one.item;
  return std::tuple(one.group, std::string_view(one.place), item.id,
                    item.isEquipItem() ? int32(uint8(item.refine)) : one.box);
}

}  // namespace

int32 offeredBoxes() {
  constexpr int32 kFew = 10;
  if (featureConfig().isStorageOverFlg != 1) return kFew;
  return std::min(configuration().StorageMax, Storage::MAX_STORAGE_NUM);
}

int32 availableBoxes(const Storage& storage) {
  // The smaller of what the player has and what is offered: with 14 boxes and the flag off, 10
  // remain.
  return std::min(storage.available(), offeredBoxes());
}

std::vector<StoredItem> storedItems(const Storage& storage) {
  std::vector<StoredItem> items;
  // Sound and sort key are worked out once for each item id and copied to each further stack, so
  // they must not depend on anything that differs between two items of the same id.
  std::map<int32, Reading> readings;  // by item
  const int32 boxes = availableBoxes(storage);
  for (const auto& [box, packet] : storage.all) {
    // Boxes count from 0, so with 10 available, box 10 is already left out.
    if (box < 0 || box >= boxes) continue;
    auto item = std::make_shared<Item>(packet);
    auto known = readings.find(item->id);
    if (known == readings.end()) known = readings.emplace(item->id, sortReadingOf(*item)).first;
    const auto& [reading, spelling, place] = known->second;
    items.push_back(
        {box, item, item->getHaveNum(), kindOf(item->type()).group, reading, spelling, place});
  }
  return items;
}

bool isSameInStorage(const Item& one, const Item& other) {
  // A lock keeps apart only things that don't stack; stackable ones are joined whether locked or
  // not.
  return one.isEqualItem(other) && (one.isStackable() || one.isLock() == other.isLock());
}

std::vector<StoredItem> merged(const std::vector<StoredItem>& all) {
  std::vector<const StoredItem*> byItem;
  for (const auto& one : all) byItem.push_back(&one);
  // Brings equal ids next to each other, lowest box first. The first of several equal stacks
  // becomes the entry, so the entry carries the item and box of the lowest one.
  std::ranges::stable_sort(
      byItem, {}, [](const StoredItem* one) { return std::pair(one->item->id, one->box); });
  std::vector<StoredItem> list;
  size_t begin = 0;  // of those of this item
  for (const auto* one : byItem) {
    // Only entries of the same id are searched, from begin on. At a new id begin moves to the end
    // of the list, the search finds nothing and the stack becomes a new entry. 3 in box 0 and 4 in
    // box 2 end as one entry of 7 with box 0.
    if (begin < list.size() && list[begin].item->id != one->item->id) begin = list.size();
    const auto same = std::find_if(list.begin() + ptrdiff_t(begin), list.end(), [&](auto& other) {
      return isSameInStorage(*other.item, *one->item);
    });
    if (same == list.end())
      list.push_back(*one);
    else
      same->count += one->count;
  }
  std::ranges::stable_sort(list, {}, place);
  return list;
}

std::vector<StorageKind> kindsOf(int32 menu) {
  std::vector<StorageKind> kinds{{"storage_integration_filter_all"_text, kAllKinds}};
  if (menu == ItemBag::MENU_EQUIP) {
    kinds.insert(kinds.end(), {{"storage_integration_filter_weapon_sword"_text, 1},
                               {"storage_integration_filter_weapon_bow"_text, 2},
                               {"storage_integration_filter_weapon_nail"_text, 4},
                               {"storage_integration_filter_weapon_rod"_text, 8},
                               {"storage_integration_filter_weapon_throw"_text, 16},
                               {"storage_integration_filter_weapon_body"_text, 32},
                               {"storage_integration_filter_weapon_head"_text, 64},
                               {"storage_integration_filter_weapon_special"_text, 128}});
    return kinds;
  }
  // Pages without filters get an empty list, not even the entry for all.
  if (menu != ItemBag::MENU_CRYSTA) return {};
  kinds.insert(kinds.end(), {{"storage_integration_filter_mineral_crysta"_text, 1},
                             {"storage_integration_filter_mineral_alcrysta"_text, 2}});
  if (featureConfig().isUseRelicGlass == 1)
    kinds.push_back({"storage_integration_filter_mineral_relic"_text, 4});
  kinds.push_back({"storage_integration_filter_mineral_other"_text, 8});
  return kinds;
}

std::vector<StorageRow> rowsOf(const std::vector<StoredItem>& merged, int32 menu, uint8 kinds,
                               const std::string& search) {
  const std::string spelling = morva::readingOf(search);
  // A hit in the name, the spelling or the reading is enough; the latter two are compared with the
  // converted search text.
  const auto isFound = [&](const StoredItem& one) {
    return mentions(one.item->kind->name, search) ||
           one.spelling.find(spelling) != std::string::npos ||
           one.reading.find(spelling) != std::string::npos;
  };
  std::vector<StorageRow> rows;
  for (const auto& one : merged) {
    const StoredKind& kind = kindOf(one.item->type());
    if (ItemBag::getMenuType(one.item->type()) != menu || !(kind.bit & kinds) || !isFound(one))
      continue;
    // A header is always followed at once by its item, so the last row is never a header here and
    // its item can be read. Two bows after a sword give: header, sword, header, bow, bow.
    const bool isOther = rows.empty() || rows.back().item->type() != one.item->type();
    if (menu == ItemBag::MENU_EQUIP && isOther) rows.push_back({nullptr, 0, kind.header});
    rows.push_back({one.item, one.count});
  }
  return rows;
}

}  // namespace morva
