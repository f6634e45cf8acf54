/*
 * Builds items from the master database and remembers them by number, field items and island items
 * apart. Sealing happens while an item is built, so what is remembered is already the sealed form.
 * A sealed field item loses its looks and values, whereas an island item only gets the flag and
 * another comment. Searching by name goes around all this and returns plain rows.
 */
#include "state/master/item.h"

#include <algorithm>

#include "engine/base/global.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/master/query.h"
#include "state/master/remembered.h"
#include "state/message_table.h"

namespace morva {
namespace {

using namespace master;

constexpr Table kItems{"ItemMaster",
                       Column{"ItemID", &ItemDB::id},
                       Column{"Name", &ItemDB::name},
                       Column{"Type", &ItemDB::type},
                       Column{"BuyPrice", &ItemDB::buyPrice},
                       Column{"SellPrice", &ItemDB::sellPrice},
                       Column{"Attack", &ItemDB::attack},
                       Column{"Defence", &ItemDB::defence},
                       Column{"Range", &ItemDB::range},
                       Column{"Slot", &ItemDB::slot},
                       Column{"Level", &ItemDB::level},
                       Column{"Model", &ItemDB::model},
                       Column{"Texture", &ItemDB::texture},
                       Column{"Mode", &ItemDB::flag},
                       Column{"Comment", &ItemDB::comment}};

// SellPrice and Slot aren't read for island items, so both fields stay 0. "Deffence" is the
// column's name in this query, unlike "Defence" in ItemMaster.
constexpr Table kIslandItems{"IslandItemMaster",
                             Column{"ItemID", &ItemDB::id},
                             Column{"Name", &ItemDB::name},
                             Column{"Type", &ItemDB::type},
                             Column{"BuyPrice", &ItemDB::buyPrice},
                             Column{"Attack", &ItemDB::attack},
                             Column{"Deffence", &ItemDB::defence},
                             Column{"Range", &ItemDB::range},
                             Column{"Level", &ItemDB::level},
                             Column{"Model", &ItemDB::model},
                             Column{"Texture", &ItemDB::texture},
                             Column{"Mode", &ItemDB::flag},
                             Column{"Comment", &ItemDB::comment}};

/// How a sealed item looks, by its type, and what is left of its attack. All others look like
/// nothing.
struct SealedLook {
  int32 type, model, texture, attack;
} constexpr kSealedLooks[] = {
    {ItemDB::TYPE_SWORD, 201, 201, 1},        {ItemDB::TYPE_BODY, 101, 101, 0},
    {ItemDB::TYPE_APPEND, 501, 1506, 0},      {ItemDB::TYPE_WAND, 401, 401, 1},
    {ItemDB::TYPE_BOW, 301, 301, 1},          {ItemDB::TYPE_CLAW, 501, 201, 1},
    {ItemDB::TYPE_MISSILE, 602, 202, 1},      {ItemDB::TYPE_ISLAND_BODY, 101, 101, 0},
    {ItemDB::TYPE_SWORD_ISLAND, 201, 201, 0}, {ItemDB::TYPE_ISLAND_APPEND, 501, 1506, 0},
};

void seal(ItemDB& item) {
  // A sealed sword gets model 201, texture 201 and attack 1. A type that isn't listed, such as
  // TYPE_HEAL, gets the empty SealedLook and so 0 for all three.
  auto look = std::ranges::find(kSealedLooks, item.type, &SealedLook::type);
  auto [type, model, texture, attack] = look == std::end(kSealedLooks) ? SealedLook{} : *look;
  // The flag is added to the others, so the item stacks as before. Name, type, prices and level
  // stay too.
  item.flag |= ItemDB::FLAG_SEAL;
  item.comment = GetIdiom(IDIOM_ITEM_SEAL);
  item.defence = 0;
  item.model = model;
  item.texture = texture;
  item.attack = attack;
}

/// What an unknown item seems to be, by its number.
struct Unknown {
  // Both ends belong to the range. No two ranges overlap, so their order in the list doesn't
  // matter.
  int32 first, last, type, texture;
} constexpr kUnknown[] = {
    {1001, 1999, ItemDB::TYPE_BODY, 101},    {3001, 3999, ItemDB::TYPE_APPEND, 1506},
    {4001, 4999, ItemDB::TYPE_SWORD, 201},   {5001, 5199, ItemDB::TYPE_BOW, 301},
    {5501, 5699, ItemDB::TYPE_BOW, 301},     {5201, 5499, ItemDB::TYPE_CLAW, 201},
    {5700, 5900, ItemDB::TYPE_CLAW, 201},    {6001, 6199, ItemDB::TYPE_WAND, 401},
    {6500, 6699, ItemDB::TYPE_WAND, 401},    {6201, 6499, ItemDB::TYPE_MISSILE, 202},
    {6701, 6900, ItemDB::TYPE_MISSILE, 202}, {7001, 7499, ItemDB::TYPE_SPECIAL, 0},
};

ItemDB unknownItem(int32 id) {
  // The type is TYPE_TROVE unless a range below has the number: 5300 becomes a claw with texture
  // 201, but 5200 lies between two ranges and stays a trove with texture 0. The model is 0 in
  // either case.
  ItemDB item{.id = id, .name = "未実装", .type = ItemDB::TYPE_TROVE};
  item.comment = GetIdiom(IDIOM_ITEM_SEAL);
  item.isKnown = false;
  for (const auto& [first, last, type, texture] : kUnknown)
    if (first <= id && id <= last) item.type = type, item.texture = texture;
  return item;
}

using KnownItem = std::shared_ptr<const ItemDB>;
Global<Remembered<int32, KnownItem>> items, islandItems;

}  // namespace

bool ItemDB::IsStackable() const {
  switch (type) {
    case TYPE_HEAL:
    case TYPE_GOODS:
    case TYPE_TROVE:
    case TYPE_ORE:
    case TYPE_CRYSTAL:
    case TYPE_EGG:
    case TYPE_ALCRYSTAL:
    case TYPE_RELIC_CRYSTA:
      return true;
    default:
      // The flag counts just for types outside the list above; those in it stack whatever their
      // flags say.
      return flag & STACKABLE;
  }
}

// The island's weapon types don't count here. ItemDisplayType::idOf does arithmetic on the display
// types of these five, so another type added here needs a place in each of its weapon runs.
bool ItemDB::IsWeapon() const {
  return type == TYPE_SWORD || type == TYPE_WAND || type == TYPE_BOW || type == TYPE_CLAW ||
         type == TYPE_MISSILE;
}

KnownItem GetItemData(int32 itemID) {
  return items->get(itemID, [=]() -> KnownItem {
    auto item = one(kItems, "WHERE ItemID = ?", itemID);
    if (!item) return std::make_shared<ItemDB>(unknownItem(itemID));
    // sealFlag comes first, so SealItem isn't queried while the flag is off.
    if (customer().part<MorvaAvatar>().sealFlag &&
        exists("SELECT 1 FROM SealItem WHERE ItemID = ?", itemID))
      seal(*item);
    return item;
  });
}

std::string GetItemScriptData(int32 itemID) {
  return scalar<std::string>("SELECT Script FROM ItemMaster WHERE ItemID = ?", itemID).value_or("");
}

std::vector<ItemDB> SearchItemName(const std::string& pattern) {
  // The pattern is bound as it stands, so the caller puts in the wildcards: without "%" or "_"
  // only a whole name matches.
  return all(kItems, "WHERE Name LIKE ?", pattern);
}

KnownItem FindIslandItemData(int32 itemID) {
  // The return type has to be written out, because nullptr and item differ in type and the lambda
  // couldn't deduce one from both.
  return islandItems->get(itemID, [=]() -> KnownItem {
    auto item = one(kIslandItems, "WHERE ItemID = ?", itemID);
    if (!item) return nullptr;
    // This comes before the seal, whose comment must replace the name as well.
    if (item->comment.empty()) item->comment = item->name;
    // Unlike GetItemData, this doesn't depend on the player's sealFlag.
    if (exists("SELECT 1 FROM SealIslandItem WHERE ItemID = ?", itemID)) {
      item->flag |= ItemDB::FLAG_SEAL;
      item->comment = GetIdiom(IDIOM_ITEM_SEAL);
    }
    return item;
  });
}

bool CheckIslandChargeItem(int32 itemID) {
  // Only ItemMaster is asked, so a number that is in no table at all gives true too.
  return !exists("SELECT 1 FROM ItemMaster WHERE ItemID = ?", itemID);
}

}  // namespace morva
