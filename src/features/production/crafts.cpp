/*
 * Answers what the production screens ask about a craft or a recipe: names and kits come from one
 * table, levels from the player's status, materials from the bag. What a recipe demands is
 * measured against usableLevel, which is the player's level cut down to the cap. mayMake and
 * kitsFor also write to the log when they refuse, so they belong to an actual attempt, while
 * isTooHard and successRate say nothing and suit redrawing.
 */
#include "features/production/crafts.h"

#include "characters/player.h"
#include "foundation/localized_text.h"
#include "net/environment.h"
#include "skills/rules/bonus.h"
#include "state/bag.h"
#include "state/buff_fortune.h"
#include "state/customer.h"
#include "state/preset.h"
#include "state/status.h"
#include "state/strengthen.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

// Indexed by Craft, so the rows must keep the order of that enum. The two combining rows leave
// both bonuses at their default.
struct CraftKind {
  const char* name;
  int32 kit;
  Bonus element{}, skill{};  // what helps to succeed
} constexpr kCrafts[] = {
    {"product_smith"_text, 9187, Bonus::bAddEle_FIRE, Bonus::bCreateBlacksmith},
    {"product_woodworking"_text, 9188, Bonus::bAddEle_EARTH, Bonus::bCreateWoodworking},
    {"product_sewing"_text, 9189, Bonus::bAddEle_WIND, Bonus::bCreateSewing},
    {"product_chasing"_text, 9190, Bonus::bAddEle_LIGHT, Bonus::bCreateEngraving},
    {"product_hermetic"_text, 9191, Bonus::bAddEle_DARK, Bonus::bCreateAlchemy},
    {"product_cook"_text, 9192, Bonus::bAddEle_AQUA, Bonus::bCreateCooking},
    {"equip_combined_strength"_text, 9195},
    {"equip_combined_addition"_text, 9195},
};

}  // namespace

const char* craftName(int32 craft) {
  // A negative craft becomes a huge size_t and so gets the empty name as well.
  return size_t(craft) < std::size(kCrafts) ? kCrafts[craft].name : "";
}

int32 kitsFor(int32 craft) {
  // The craft indexes the table directly, so it must be one of the enum's values.
  const auto& [name, kit, element, skill] = kCrafts[craft];
  const int32 count = customer().part<ItemBag>().getItemAllSlotNum(kit);
  if (count == 0)
    textLog().SetLog(MSG_ERROR, hasRecipes(craft)
                                    ? getRString("product_no_setitem", getRString(name))
                                    : getRString("equip_combined_not_kit"));
  return count;
}

int32 craftValue(int32 craft) { return craftValue(customer().part<PlayerStatus>().status, craft); }

CraftLevels craftLevels() {
  CraftLevels levels;
  for (int32 craft = 0; craft < kRecipeCrafts; ++craft) levels[size_t(craft)] = craftLevel(craft);
  return levels;
}

// This is 0 as long as there is no CraftCap, and usableLevel then can't rise above 0 either.
int32 highestCraftLevel() { return environmentValue(EnvironmentValue::CraftCap).value_or(0); }

int32 usableLevel(int32 craft) { return std::min(craftLevel(craft), highestCraftLevel()); }

int32 improvementOf(const Item& item) {
  // A weapon with 120 attack whose kind has 100 is improved by 20. What isn't a weapon is measured
  // by defence.
  return item.isWeapon() ? item.attack - item.kind->attack : item.defence - item.kind->defence;
}

bool isBestPossible(const Item& item) {
  return improvementOf(item) >= mostImprovement(item.isWeapon());
}

std::vector<ItemRef> materialsInBag(int32 id, bool forStrengthening) {
  auto items = customer().part<ItemBag>().findItemsByID(id);
  std::erase_if(items, [=](const ItemRef& item) {
    return item->isLock() || Player::Instance()->isEquipItem(item->uuid) ||
           isDressupPreset(item->uuid) ||
           (forStrengthening && item->isEquipItem() && isBestPossible(*item));
  });
  return items;
}

bool isTooHard(const ProductionRecipe& recipe) {
  return std::ranges::any_of(recipe.skills, [](const ProductionData& skill) {
    // Recipes number the crafts from 1, the enum from 0. At a usable level of 30 a demand of 40
    // still passes, while 41 is too hard.
    return usableLevel(skill.id - 1) + kLevelsAbove < skill.num;
  });
}

bool mayMake(const ProductionRecipe* recipe, const Item* equipment) {
  // The first reason that applies is the one told. The missing recipe has to come first, as later
  // tests dereference it.
  const char* refusal = !recipe              ? "product_no_item"_text
                        : isTooHard(*recipe) ? "product_no_skill_level"_text
                        : customer().part<ItemBag>().getBagSpace() <= 0 ? "product_space"_text
                        : recipe->isStrengthening && equipment && isBestPossible(*equipment)
                            ? "product_no_upgrade"_text
                            : nullptr;
  if (refusal) textLog().say(MSG_ERROR, refusal);
  return !refusal;
}

std::optional<int32> successRate(const ProductionRecipe& recipe, const Item* equipment) {
  if (recipe.isStrengthening && !equipment) return std::nullopt;
  Maker player{.status = customer().part<PlayerStatus>().status,
               .highestLevel = highestCraftLevel(),
               .today = customer().part<Fortune>().today,
               .bonus = getbStatus(Bonus::bProdSucRate)};
  // The element bonus counts a fifth: 10 for the craft and 25 for its element give 15.
  for (size_t craft = 0; craft < player.bonusIn.size(); ++craft)
    player.bonusIn[craft] =
        getbStatus(kCrafts[craft].skill) + getbStatus(kCrafts[craft].element) / 5;
  return equipment ? player.successRate(recipe, equipment->isWeapon(), improvementOf(*equipment))
                   : player.successRate(recipe);
}

}  // namespace morva
