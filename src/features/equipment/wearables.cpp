/*
 * Decides which items of the bag fit a place and words how two weapons go together. wearables()
 * looks up the place's test in kFitting and runs it over the bag, so a menu gets a fresh list with
 * each call. The choice to see comparisons lives in the preferences, not in a variable here.
 */
#include "features/equipment/wearables.h"

#include <algorithm>

#include "engine/settings/preferences.h"
#include "foundation/localized_text.h"
#include "state/bag.h"
#include "state/customer.h"

namespace morva {
namespace {

using enum Morva_Avatar::Slot;

// Makes a plain function for each type, so that the table can hold it beside the lambdas.
template <int32 type>
bool isOf(const Item& item) {
  return item.type() == type;
}

// Each place that wearables() is asked for needs a row, as the row found is used without a check.
// Hats and decorations share a test, which is why one item can turn up on both pages.
constexpr std::pair<Morva_Avatar::Slot, bool (*)(const Item& item)> kFitting[] = {
    {ARMOR, isOf<ItemDB::TYPE_BODY>},
    {HAT, isOf<ItemDB::TYPE_APPEND>},
    {DECORATION, isOf<ItemDB::TYPE_APPEND>},
    {WEAPON, [](const Item& item) { return item.isWeapon(); }},
    {SPECIAL, isOf<ItemDB::TYPE_SPECIAL>},
    {ISLAND_BODY, isOf<ItemDB::TYPE_ISLAND_BODY>},
    {ISLAND_HAT, isOf<ItemDB::TYPE_ISLAND_APPEND>},
    {ISLAND_DECORATION, isOf<ItemDB::TYPE_ISLAND_APPEND>},
    {ISLAND_WEAPON,
     [](const Item& item) { return item.isIslandWeapon() || item.IsIslandWeaponItemByCrysta(); }},
};

constexpr const char* kCompares = "EquipCompareDraw";

/// "Sword", say; for none, that there is none.
std::string weaponKindName(const Item* weapon) {
  constexpr std::pair<int32, const char*> kNames[] = {
      {ItemDB::TYPE_SWORD, "dressup_wepdesc_sword"_text},
      {ItemDB::TYPE_WAND, "dressup_wepdesc_rod"_text},
      {ItemDB::TYPE_BOW, "dressup_wepdesc_bow"_text},
      {ItemDB::TYPE_CLAW, "dressup_wepdesc_nail"_text},
      {ItemDB::TYPE_MISSILE, "dressup_wepdesc_throw"_text}};
  // Kinds are compared by blocks of 16 types: 32 and 47 both give 2 and share a name, while 48
  // gives 3. A weapon of no listed kind is worded like none.
  for (const auto& [type, name] : kNames)
    if (weapon && weapon->type() / 16 == type / 16) return getRString(name);
  return getRString("dressup_wepdesc_none"_text);
}

}  // namespace

std::vector<ItemRef> wearables(Morva_Avatar::Slot slot) {
  const auto* fitting = std::ranges::find(kFitting, slot, [](auto& row) { return row.first; });
  std::vector<ItemRef> items;
  std::ranges::copy_if(customer().part<ItemBag>().itemBag(), std::back_inserter(items),
                       [&](auto& item) { return fitting->second(*item); });
  return items;
}

std::string weaponsInWords(const Item* worn, const Item* chosen) {
  // Both must be there to be the same; a chosen weapon with none worn gets the words for different
  // kinds.
  const bool isSame = worn && chosen && worn->getWeaponKindType() == chosen->getWeaponKindType();
  return getRString("dressup_wepdesc_normal"_text, weaponKindName(worn)) + "\n" +
         getRString(!chosen  ? "dressup_wepdesc_dressup0"_text
                    : isSame ? "dressup_wepdesc_dressup1"_text
                             : "dressup_wepdesc_dressup2"_text,
                    weaponKindName(chosen));
}

// Without a stored value comparisons are shown.
bool GetCompareDrawFlag() { return preferences().get(kCompares, 1) == 1; }

void SetCompareDrawFlag(bool shown) {
  preferences().set(kCompares, int32(shown));
  preferences().save();
}

}  // namespace morva
