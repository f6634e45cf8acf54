/*
 * Reckons a character's chance with a recipe from its crafts, attributes, bonuses and the day's
 * fortune. successRate goes through the techniques of the recipe and gathers two sums: how far the
 * craft levels are ahead of the required ones, and what helpIn grants for each. Techniques count
 * from 1 in recipes but from 0 here, hence the subtractions.
 */
#include "state/status_crafts.h"

#include <algorithm>

#include "state/strengthen.h"

namespace morva {
namespace {

// Indexed by craft, so the order must match the places in Maker::bonusIn.
struct CraftKind {
  int16 AvatarStatus::*value, AvatarStatus::*strength;  // the latter helps to succeed
  int32 color;                                          // of the day on which it goes best
} constexpr kCrafts[kRecipeCrafts] = {
    {&AvatarStatus::bForge, &AvatarStatus::bStr, 0},
    {&AvatarStatus::bWoodwork, &AvatarStatus::bVit, 3},
    {&AvatarStatus::bNeedlework, &AvatarStatus::bAgi, 2},
    {&AvatarStatus::bChasing, &AvatarStatus::bDex, 4},
    {&AvatarStatus::bAlchemy, &AvatarStatus::bInt, 5},
    {&AvatarStatus::bCooking, &AvatarStatus::bLuk, 1},
};

/// What the stars say of a craft.
int32 luckIn(const CraftKind& craft, const FortunePacketRes& today) {
  // No craft in the table has this color, so such a day gives each of them 1. On a craft's own
  // day, drop 10 and exp 20 give 30 / 2 + 1 = 16.
  constexpr int32 kEveryCraft = 6;
  if (today.drop == -1) return 0;
  if (today.color == craft.color) return (today.drop + today.exp) / 2 + 1;
  return today.color == kEveryCraft;
}

}  // namespace

int32 craftValue(const AvatarStatus& status, int32 craft) {
  return hasRecipes(craft) ? status.*kCrafts[craft].value : 0;
}

int32 Maker::helpIn(int32 craft) const {
  // Keeps kCrafts and bonusIn from being read out of range; other crafts get the general bonus
  // alone.
  if (!hasRecipes(craft)) return bonus;
  const CraftKind& kind = kCrafts[craft];
  return bonus + bonusIn[size_t(craft)] + status.*kind.strength / 25 + luckIn(kind, today);
}

std::optional<int32> Maker::successRate(const ProductionRecipe& recipe, bool isWeapon,
                                        int32 better) const {
  constexpr int32 kNew = 30, kPlain = 60, kEasy = 40;
  int32 ahead = 0, rate = kEasy;
  for (const auto& [technic, level] : recipe.skills) {
    ahead += std::min(craftValue(status, technic - 1) / 100, highestLevel) - level;
    rate += helpIn(technic - 1);
  }
  if (!recipe.isStrengthening) {
    rate += kNew;
  } else {
    // Checked before the penalty is reckoned: at 15 for weapons or 6 for the rest there is nothing
    // left to gain.
    if (better >= mostImprovement(isWeapon)) return std::nullopt;
    rate += kPlain - (isWeapon ? 6 : 20) * better;
  }
  const auto techniques = int32(recipe.skills.size());
  // Missing levels weigh double. A new recipe with one technique, 2 levels short, help 10 and
  // difficulty 3 gives 40 + 10 + 30 - 4 - 9 - 1 = 66; with 2 levels to spare it is 72.
  rate += ahead < 0 ? 2 * ahead : ahead;
  rate -= recipe.difficulty * recipe.difficulty + techniques * techniques;
  return rate < 1 ? 1 : std::min(rate, recipe.success);
}

}  // namespace morva
