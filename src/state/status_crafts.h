// How well a character masters the crafts, and how likely it succeeds when it follows a recipe.
#pragma once
#include <array>
#include <optional>

#include "net/packets/buff.h"
#include "net/packets/status.h"
#include "state/master/production.h"

namespace morva {

constexpr int32 kRecipeCrafts = 6;  // the technique of a recipe is one more
constexpr bool hasRecipes(int32 craft) { return craft >= 0 && craft < kRecipeCrafts; }

/// A hundred for each level, and how far it is to the next. 0 for crafts without recipes.
int32 craftValue(const AvatarStatus& status, int32 craft);

/// Whoever follows it.
struct Maker {
  const AvatarStatus& status;
  int32 highestLevel = 0;                      // beyond it no craft counts
  FortunePacketRes today{.drop = -1};          // until the stars are asked
  int32 bonus = 0;                             // in percent, for each technique
  std::array<int32, kRecipeCrafts> bonusIn{};  // and by the craft

  /// How many of a hundred succeed, as the server reckons, too. None when it can't. Equipment is
  /// harder to improve the `better` it is than others of its kind, in attack or defence.
  std::optional<int32> successRate(const ProductionRecipe& recipe, bool isWeapon = false,
                                   int32 better = 0) const;

 private:
  int32 helpIn(int32 craft) const;
};

}  // namespace morva
