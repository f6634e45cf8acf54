// The crafts that players know, and how well the player masters them.
#pragma once
#include <optional>

#include "state/item.h"
#include "state/status_crafts.h"

namespace morva {

/// The first six make things by recipes: the technique of a recipe is one more. The others combine
/// two pieces of equipment.
enum Craft : int32 {
  SMITH,
  WOODWORKING,
  SEWING,
  CHASING,
  HERMETIC,
  COOK,
  COMBINED_STRENGTH,
  COMBINED_ADDITION
};

const char* craftName(int32 craft);
/// How many of the kits that the craft uses up are in the bag. Without any the player reads so.
int32 kitsFor(int32 craft);

/// A hundred for each level, and how far it is to the next.
int32 craftValue(int32 craft);
inline int32 craftLevel(int32 craft) { return craftValue(craft) / 100; }
using CraftLevels = std::array<int32, kRecipeCrafts>;
CraftLevels craftLevels();
int32 highestCraftLevel();
/// As far as it counts when something is made.
int32 usableLevel(int32 craft);

constexpr int32 kLevelsAbove = 10;  // of what the player may try, and sees in lists

/// How much better an item is than others of its kind.
int32 improvementOf(const Item& item);
bool isBestPossible(const Item& item);

/// What recipes may take of the bag: nothing that is locked or worn, nor what they can't improve.
std::vector<ItemRef> materialsInBag(int32 id, bool forStrengthening = false);

bool isTooHard(const ProductionRecipe& recipe);
/// Else the player reads why not. A strengthening is for `equipment`.
bool mayMake(const ProductionRecipe* recipe, const Item* equipment);
/// In percent. None when it can't succeed.
std::optional<int32> successRate(const ProductionRecipe& recipe, const Item* equipment);

}  // namespace morva
