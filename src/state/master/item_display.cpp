/*
 * Sorts items into the kinds that players see, each with an icon and a label. idOf finds the kind
 * from the item's type and then refines it by the flags, and findByDisplayTypeId uses the kind as
 * an index into the table of icons and labels. The order of the enum therefore carries meaning
 * twice: for the rows of that table, and for the step from a plain weapon to its magic or special
 * form.
 */
#include "state/master/item_display.h"

#include <algorithm>

#include "foundation/localized_text.h"

namespace morva {
namespace {

// A row's place is its ID: row 0 is HEAL, row 9 SWORD, row 14 MAGIC_SWORD. A new ID needs its row
// at the same place.
constexpr ItemDisplayType kTypes[] = {
    // clang-format off
    {"ui_tex_icon_category_heal", "item_category_heal"_text},
    {"ui_tex_icon_category_use", "item_category_use"_text},
    {"ui_tex_icon_category_collect", "item_category_collect"_text},
    {"33", "item_category_alcrysta"_text},
    {"33", "item_category_mineral"_text},
    {"ui_tex_icon_category_crysta", "item_category_crysta"_text},
    {"ui_tex_icon_menulist_0", "item_category_pet"_text},
    {"ui_tex_icon_category_charge", "item_category_charge"_text},
    {"33", "item_category_relic_crysta"_text},
    {"111", "item_category_sword"_text},
    {"113", "item_category_bow"_text},
    {"114", "item_category_nail"_text},
    {"112", "item_category_rod"_text},
    {"115", "item_category_throw"_text},
    {"111", "magic_equip_item_category_sword"_text},
    {"113", "magic_equip_item_category_bow"_text},
    {"114", "magic_equip_item_category_nail"_text},
    {"112", "magic_equip_item_category_rod"_text},
    {"115", "magic_equip_item_category_throw"_text},
    {"111", "special_equip_item_category_sword"_text},
    {"113", "special_equip_item_category_bow"_text},
    {"114", "special_equip_item_category_nail"_text},
    {"112", "special_equip_item_category_rod"_text},
    {"115", "special_equip_item_category_throw"_text},
    {"11", "item_category_body"_text},
    {"116", "item_category_head"_text},
    {"11", "item_category_shield"_text},
    {"117", "item_category_special"_text},
    {"111", "item_category_sword_island"_text},
    {"11", "item_category_body_island"_text},
    {"116", "item_category_head_island"_text},
    {"ui_tex_icon_category_island_object", "island_item_set_yet"_text},
    {"ui_tex_icon_category_island_object_placed", "island_item_set"_text},
    {"ui_tex_icon_category_island_pet", "shortcut_pet"_text},
    {"11", "item_category_island_sword"_text},
    {"11", "item_category_island_bow"_text},
    {"11", "item_category_island_nail"_text},
    {"11", "item_category_island_rod"_text},
    {"11", "item_category_island_throw"_text},
    {"ui_tex_icon_category_equip", "item_equip"_text},
    // clang-format on
};
// This compares the number of rows alone. Two rows in the wrong order still compile, and show the
// wrong icon and label.
static_assert(std::size(kTypes) == ItemDisplayType::NONE);

}  // namespace

const ItemDisplayType* ItemDisplayType::findByDisplayTypeId(int32 id) {
  // NONE is 40, which is also the number of rows: 39 gives the last row, 40 and negative numbers
  // give null.
  return id >= 0 && id < NONE ? &kTypes[id] : nullptr;
}

ItemDisplayType::ID ItemDisplayType::idOf(const ItemDB& item) {
  // Magic and special weapons and shields are missing here because flags decide them, not types.
  // ISLAND_OBJECT, ISLAND_OBJECT_PLACED, ISLAND_PET and ISLAND_ITEMMENU_CATEGORY_EQUIP never come
  // from an item; they are reached by their ID.
  static constexpr std::pair<int32, ID> kByType[] = {
      {ItemDB::TYPE_HEAL, HEAL},
      {ItemDB::TYPE_GOODS, USE},
      {ItemDB::TYPE_TROVE, COLLECT},
      {ItemDB::TYPE_ISLAND_THING, COLLECT},
      {ItemDB::TYPE_ORE, MINERAL},
      {ItemDB::TYPE_CRYSTAL, CRYSTA},
      {ItemDB::TYPE_EGG, PET},
      {ItemDB::TYPE_PREMIUM, CHARGE},
      {ItemDB::TYPE_SWORD, SWORD},
      {ItemDB::TYPE_BODY, BODY},
      {ItemDB::TYPE_ISLAND_SWORD, AVATAR_SWORD},
      {ItemDB::TYPE_APPEND, HEAD},
      {ItemDB::TYPE_SPECIAL, SPECIAL},
      {ItemDB::TYPE_WAND, ROD},
      {ItemDB::TYPE_ISLAND_WAND, AVATAR_ROD},
      {ItemDB::TYPE_BOW, BOW},
      {ItemDB::TYPE_ISLAND_BOW, AVATAR_BOW},
      {ItemDB::TYPE_CLAW, NAIL},
      {ItemDB::TYPE_ALCRYSTAL, ALCRYSTA},
      {ItemDB::TYPE_ISLAND_CLAW, AVATAR_NAIL},
      {ItemDB::TYPE_RELIC_CRYSTA, RELIC_CRYSTA},
      {ItemDB::TYPE_MISSILE, THROW},
      {ItemDB::TYPE_ISLAND_BODY, ISLAND_BODY},
      {ItemDB::TYPE_ISLAND_MISSILE, AVATAR_THROW},
      {ItemDB::TYPE_SWORD_ISLAND, ISLAND_SWORD},
      {ItemDB::TYPE_ISLAND_APPEND, ISLAND_HEAD},
  };
  const auto known = std::ranges::find(kByType, item.type, &std::pair<int32, ID>::first);
  const ID plain = known == std::end(kByType) ? NONE : known->second;
  // IsWeapon is false for this type, so without this line a flag FLAG_SHIELD would turn the sword
  // into a shield.
  if (item.type == ItemDB::TYPE_SWORD_ISLAND) return plain;
  // For everything that is no weapon the shield flag wins over the type: a TYPE_APPEND item that
  // has it is SHIELD, not HEAD. Even a type missing from the list becomes SHIELD then, instead of
  // NONE.
  if (!item.IsWeapon()) return item.flag & ItemDB::FLAG_SHIELD ? SHIELD : plain;
  // The plain, magic and special runs list their weapons in the same order, so the distance from
  // the sword carries over: ROD is 12, and 12 - 9 + 14 = 17 is MAGIC_ROD. An item with both kinds
  // of flags counts as magic, since this is tested first.
  if (item.flag & ItemDB::WEAPON_MAGIC) return ID(plain - SWORD + MAGIC_SWORD);
  // One bit of the mask is enough. BOW becomes 10 - 9 + 19 = 20, SPECIAL_BOW.
  if (item.flag & ItemDB::WEAPON_SPECIAL) return ID(plain - SWORD + SPECIAL_SWORD);
  return plain;
}

}  // namespace morva
