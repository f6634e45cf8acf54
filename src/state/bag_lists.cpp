// The bag as lists show it.
#include <algorithm>
#include <set>

#include "state/bag.h"
#include "state/carrier.h"
#include "state/game_master.h"
#include "state/master/star_bonus.h"
#include "state/preset.h"
#include "text/conversions.h"

namespace morva {
namespace {

using Items = ItemBag::Items;

/// Which of the menu's pages shows them.
struct MenuType {
  int32 type;
  ItemBag::Menu menu;
} constexpr kMenuTypes[] = {
    {ItemDB::TYPE_HEAL, ItemBag::MENU_HEAL},
    {ItemDB::TYPE_GOODS, ItemBag::MENU_USE},
    {ItemDB::TYPE_TROVE, ItemBag::MENU_COLLECT},
    {ItemDB::TYPE_EGG, ItemBag::MENU_COLLECT},
    {ItemDB::TYPE_BODY, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_ISLAND_BODY, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_APPEND, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_ISLAND_APPEND, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_SPECIAL, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_SWORD, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_SWORD_ISLAND, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_BOW, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_CLAW, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_WAND, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_MISSILE, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_ISLAND_SWORD, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_ISLAND_WAND, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_ISLAND_BOW, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_ISLAND_CLAW, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_ISLAND_MISSILE, ItemBag::MENU_EQUIP},
    {ItemDB::TYPE_ORE, ItemBag::MENU_CRYSTA},
    {ItemDB::TYPE_CRYSTAL, ItemBag::MENU_CRYSTA},
    {ItemDB::TYPE_ALCRYSTAL, ItemBag::MENU_CRYSTA},
    {ItemDB::TYPE_RELIC_CRYSTA, ItemBag::MENU_CRYSTA},
    {ItemDB::TYPE_PREMIUM, ItemBag::MENU_CHARGE},
};

/// What stays in a list that has the filter.
constexpr std::pair<uint32, bool (*)(const Item&)> kFilters[] = {
    {ItemBag::MENU_FILTER_TRADEABLE, [](const Item& item) { return item.isTradeable(); }},
    {ItemBag::MENU_FILTER_EQUIP,
     [](const Item& item) { return !carrier().isEquipItem(item.uuid); }},
    {ItemBag::MENU_FILTER_LOCK, [](const Item& item) { return !item.isLock(); }},
    {ItemBag::MENU_FILTER_DISPOSEABLE, [](const Item& item) { return item.isDisposeable(); }},
    {ItemBag::MENU_FILTER_NOTSALE, [](const Item& item) { return item.isSale(); }},
    {ItemBag::MENU_FILTER_SEAL, [](const Item& item) { return !item.isSeal(); }},
    {ItemBag::MENU_FILTER_DRESSUP, [](const Item& item) { return !isDressupPreset(item.uuid); }},
    {ItemBag::MENU_FILTER_WEAPON_ISCRYSTA,
     [](const Item& item) { return !item.IsIslandWeaponItemByCrysta(); }},
};

// Only filters whose bit is set are asked: 0xA asks for not worn and not locked.
// MENU_FILTER_IDUNIQUE has no entry in the table, as it depends on the rest of the list; ofMenu()
// sees to it.
bool passes(const Item& item, uint32 filter) {
  return std::ranges::all_of(
      kFilters, [&](const auto& one) { return !(filter & one.first) || one.second(item); });
}

Items those(const Items& items, auto&& wanted) {
  Items found;
  std::ranges::copy_if(items, std::back_inserter(found), wanted);
  return found;
}

// Returns the reference by value, so the item outlives the temporary list that callers pass in.
ItemRef first(const Items& items, auto&& wanted) {
  const auto found = std::ranges::find_if(items, wanted);
  return found == items.end() ? nullptr : *found;
}

auto isPart(int32 uuid, int32 part) {
  return [=](const ItemRef& item) { return item->uuid == uuid && item->StackControllId == part; };
}
auto isUuid(int32 uuid) {
  return [=](const ItemRef& item) { return item->uuid == uuid; };
}
auto isId(int32 id) {
  return [=](const ItemRef& item) { return item->id == id; };
}

}  // namespace

// ---- What lies there, and what waits

ItemBag::Items ItemBag::itemBag() const {
  // Made in three steps for each packet: take off what waits, skip it if nothing is left, and
  // split the rest into parts. A stack of 120 with 21 waiting shows as one part of 99.
  Items all;
  for (const auto& packet : _items) {
    Item item(packet);
    if (isGameMaster())  // no seal hides from them what it is worth
      item.attack = packet.attack, item.defence = packet.defence;
    if (item.isStackable())
      for (const auto& held : _held)
        if (held.uuid == item.uuid) item.slotnum = int16(item.slotnum - held.count);
    // An item that doesn't stack waits as a whole. Entries that were given up count here as well,
    // so these show neither in this list nor in exceedItem().
    if (isHeld(item.uuid) && (!item.isStackable() || item.slotnum <= 0)) continue;
    std::ranges::move(inParts(std::move(item)), std::back_inserter(all));
  }
  return all;
}

ItemBag::Items ItemBag::exceedItem() const {
  Items all;
  for (const auto& held : _held) {
    if (held.isGivenUp) continue;
    // Relies on each held uuid being in _items, which recount() sees to by dropping the others.
    auto item = std::make_shared<Item>(*find(held.uuid));
    // The packet has the whole stack's number, but only this entry's share waits. StackControllId
    // isn't counted up here, so several entries of one stack bear the same one.
    if (item->isStackable()) item->slotnum = int16(held.count);
    all.push_back(std::move(item));
  }
  return all;
}

ItemBag::Items ItemBag::inParts(Item item) {
  Items parts;
  // The test comes last, so even a count of 0 gives one part. 250 gives 99, 99 and 52, each with a
  // StackControllId one higher than the part before.
  do {
    parts.push_back(std::make_shared<Item>(item));
    if (!item.isStackable()) break;
    // Only the copy is capped; `item` carries the remainder on to the next round.
    parts.back()->slotnum = std::min<int16>(item.slotnum, MAX_ITEM_NUM);
    item.slotnum = int16(item.slotnum - MAX_ITEM_NUM);
    ++item.StackControllId;
  } while (item.slotnum > 0);
  return parts;
}

// ---- Who is there

ItemRef ItemBag::findItemByUUID(int32 uuid) const {
  // Finds the first part of a stack, so slotnum is at most 99 here and not the whole stack's
  // number; getItemAllSlotNum() adds up a kind.
  const auto found = first(itemBag(), isUuid(uuid));
  return found ? found : first(exceedItem(), isUuid(uuid));
}

ItemRef ItemBag::findItemByUUIDAndStackSlotId(int32 uuid, int32 part) const {
  const auto found = first(itemBag(), isPart(uuid, part));
  // Waiting entries of one stack share their part number, so the first of them is returned.
  return found ? found : first(exceedItem(), isPart(uuid, part));
}

ItemBag::Items ItemBag::findItemsByID(int32 id) const { return those(itemBag(), isId(id)); }

ItemBag::Items ItemBag::getItemData(int32 type) const {
  constexpr int32 kClasses = 16;
  return those(itemBag(), [=](const ItemRef& item) {
    // Asked for 5, it takes types 5, 21 and 37, which are all 5 in their last four bits; asked for
    // 21, only 21.
    return (type < kClasses ? item->type() % kClasses : item->type()) == type;
  });
}

ItemBag::Items ItemBag::getCristaItem() const {
  return those(getItemData(ItemDB::TYPE_CRYSTAL),
               [](const ItemRef& item) { return !item->isAlcrysta(); });
}

ItemBag::Menu ItemBag::getMenuType(int32 type) {
  const auto known = std::ranges::find(kMenuTypes, type, &MenuType::type);
  // A type that the table lacks counts as MENU_HEAL here, yet ofMenu() shows it under MENU_ALL
  // alone.
  return known == std::end(kMenuTypes) ? MENU_HEAL : known->menu;
}

ItemBag::Items ItemBag::ofMenu(const Items& items, int32 menu, uint32 filter) {
  // Lives outside the predicate and is captured by reference, so what has been seen lasts from one
  // item to the next.
  std::set<int32> seen;
  return those(items, [&](const ItemRef& item) {
    const bool isOfMenu = std::ranges::any_of(kMenuTypes, [&](const MenuType& known) {
      return known.menu == menu && known.type == item->type();
    });
    if (menu != MENU_ALL && !isOfMenu) return false;
    // Noted before the other filters are asked: the first of a kind is the first on the page,
    // whether it passes them or not.
    const bool isFirst = seen.insert(item->id).second;
    return (isFirst || !(filter & MENU_FILTER_IDUNIQUE)) && passes(*item, filter);
  });
}

ItemBag::Items ItemBag::getEquipItemData(const std::string& name, const std::string& refine,
                                         const std::string& crysta1, const std::string& crysta2,
                                         const std::string& star) const {
  Items exact, others;
  for (const auto& item : itemBag()) {
    // An empty wish fits everything. Only the item's own text goes through withEqualBlanks(), so
    // the caller must have done the same to what it passes in.
    const auto differs = [](const std::string& wanted, const std::string& is) {
      return !wanted.empty() && wanted != withEqualBlanks(is);
    };
    if (!item->isEquipItem() || differs(name, item->kind->name) ||
        differs(refine, fmt::format("+{}", item->refine)) ||
        differs(star, getEquipAddBonus(item->star)))
      continue;
    // A multiset, because both slots may bear the same crysta: asking for it twice needs two of
    // them.
    std::multiset<std::string> set;
    for (int32 crysta : item->slots())
      if (crysta) set.insert(withEqualBlanks(GetItemData(crysta)->name));
    const auto bears = [&](const std::string& wanted) {
      const auto found = set.find(wanted);
      if (found != set.end()) set.erase(found);
      return wanted.empty() || found != set.end();
    };
    // Without a wish for crystas, those that an item bears don't matter and it counts as exact.
    const bool asksForCrystas = !crysta1.empty() || !crysta2.empty();
    // Both calls take what they find out of the set, so what is left afterwards are crystas nobody
    // asked for. Asked for A alone, an item with A is exact and one with A and B goes to the
    // others.
    if (!bears(crysta1) || !bears(crysta2)) continue;
    (asksForCrystas && !set.empty() ? others : exact).push_back(item);
  }
  return exact.empty() ? others : exact;
}

bool ItemBag::isDisposableItem(int32 uuid) const {
  // Looks among the waiting ones, too, but not among those given up, so an unstackable item that
  // the server was already asked to throw away isn't offered again.
  const auto item = findItemByUUID(uuid);
  return item && mayDispose(uuid) && !item->isValueable() && item->isDisposeable() &&
         !item->isLock() && !isDressupPreset(uuid) && !carrier().isEquipItem(uuid);
}

}  // namespace morva
