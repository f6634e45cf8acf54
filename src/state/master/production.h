// Recipes by which players make things.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// An item and how many of it, or a technique and its level.
struct ProductionData {
  int32 id = 0, num = 0;
};

struct ProductionRecipe {
  int32 id = 0;
  std::vector<ProductionData> skills;  // what it asks for, its own technique first
  std::vector<ProductionData> materials;
  int32 product = 0;
  bool isPlural = false;         // makes several pieces at once
  bool isStrengthening = false;  // of the equipment among its materials
  bool isSealed = false;         // the server keeps it back for now
  int32 difficulty = 0, success = 0;
  int32 place = 0;  // in menus
};
using RecipeRef = std::shared_ptr<const ProductionRecipe>;

/// What a technique offers up to a level, in the menus' order.
std::vector<RecipeRef> getProductRecipeList(int32 technic, int32 level);
/// The one that takes these materials, each in its number, and no others. When techniques share
/// one, the first alone has it.
RecipeRef findProductRecipe(int32 technic, const std::map<int32, int32>& materials);

}  // namespace morva
