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

struct CraftKind {
  const char* name;
  int32 kit;
  int16 AvatarStatus::* value = nullptr;
  int16 AvatarStatus::* strength = nullptr;  // what helps to succeed
  Bonus element{}, skill{};
  int32 color = 0;  // of the day on which it goes best
} constexpr kCrafts[] = {
    {"product_smith"_text, 9187, &AvatarStatus::bForge, &AvatarStatus::bStr, Bonus::bAddEle_FIRE,
     Bonus::bCreateBlacksmith, 0},
    {"product_woodworking"_text, 9188, &AvatarStatus::bWoodwork, &AvatarStatus::bVit,
     Bonus::bAddEle_EARTH, Bonus::bCreateWoodworking, 3},
    {"product_sewing"_text, 9189, &AvatarStatus::bNeedlework, &AvatarStatus::bAgi,
     Bonus::bAddEle_WIND, Bonus::bCreateSewing, 2},
    {"product_chasing"_text, 9190, &AvatarStatus::bChasing, &AvatarStatus::bDex,
     Bonus::bAddEle_LIGHT, Bonus::bCreateEngraving, 4},
    {"product_hermetic"_text, 9191, &AvatarStatus::bAlchemy, &AvatarStatus::bInt,
     Bonus::bAddEle_DARK, Bonus::bCreateAlchemy, 5},
    {"product_cook"_text, 9192, &AvatarStatus::bCooking, &AvatarStatus::bLuk, Bonus::bAddEle_AQUA,
     Bonus::bCreateCooking, 1},
    {"equip_combined_strength"_text, 9195},
    {"equip_combined_addition"_text, 9195},
};

bool makesByRecipe(int32 craft) { return craft >= 0 && craft < kRecipeCrafts; }

/// What the player's stars say of a craft today.
int32 luckIn(const CraftKind& craft) {
  constexpr int32 kEveryCraft = 6;
  const auto& today = customer().part<Fortune>().today;
  if (today.drop == -1) return 0;
  if (today.color == craft.color) return (today.drop + today.exp) / 2 + 1;
  return today.color == kEveryCraft;
}

int32 helpIn(int32 craft) {
  const int32 always = getbStatus(Bonus::bProdSucRate);
  if (!makesByRecipe(craft)) return always;
  const CraftKind& kind = kCrafts[craft];
  return always + getbStatus(kind.skill) + getbStatus(kind.element) / 5 +
         customer().part<PlayerStatus>().status.*kind.strength / 25 + luckIn(kind);
}

}  // namespace

const char* craftName(int32 craft) {
  return size_t(craft) < std::size(kCrafts) ? kCrafts[craft].name : "";
}

int32 kitsFor(int32 craft) {
  const auto& [name, kit, value, strength, element, skill, color] = kCrafts[craft];
  const int32 count = customer().part<ItemBag>().getItemAllSlotNum(kit);
  if (count == 0)
    textLog().SetLog(MSG_ERROR, makesByRecipe(craft)
                                    ? getRString("product_no_setitem", getRString(name))
                                    : getRString("equip_combined_not_kit"));
  return count;
}

int32 craftValue(int32 craft) {
  return makesByRecipe(craft) ? customer().part<PlayerStatus>().status.*kCrafts[craft].value : 0;
}

CraftLevels craftLevels() {
  CraftLevels levels;
  for (int32 craft = 0; craft < kRecipeCrafts; ++craft) levels[size_t(craft)] = craftLevel(craft);
  return levels;
}

int32 highestCraftLevel() { return environmentValue(EnvironmentValue::CraftCap).value_or(0); }

int32 usableLevel(int32 craft) { return std::min(craftLevel(craft), highestCraftLevel()); }

int32 improvementOf(const Item& item) {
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
    return usableLevel(skill.id - 1) + kLevelsAbove < skill.num;
  });
}

bool mayMake(const ProductionRecipe* recipe, const Item* equipment) {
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
  constexpr int32 kNew = 30, kPlain = 60, kEasy = 40;
  int32 ahead = 0, rate = kEasy;
  for (const auto& [technic, level] : recipe.skills) {
    ahead += usableLevel(technic - 1) - level;
    rate += helpIn(technic - 1);
  }
  if (!recipe.isStrengthening) {
    rate += kNew;
  } else {
    if (!equipment || isBestPossible(*equipment)) return std::nullopt;
    rate += kPlain - (equipment->isWeapon() ? 6 : 20) * improvementOf(*equipment);
  }
  const auto techniques = int32(recipe.skills.size());
  rate += ahead < 0 ? 2 * ahead : ahead;
  rate -= recipe.difficulty * recipe.difficulty + techniques * techniques;
  return rate < 1 ? 1 : std::min(rate, recipe.success);
}

}  // namespace morva
