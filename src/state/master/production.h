// Recipes by which players make things.
#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct ProductionRecipeData {
  int32 recipeID = 0;
  std::string goodsName;
};
/// An item and how many of it, or a technique and its level.
struct ProductionData {
  int32 id = 0, num = 0;
};

/// Recipes that the server keeps back for now.
bool isSealedRecipe(int32 recipeID);

/// What a technique offers up to a level, in the menus' order.
std::vector<ProductionRecipeData> getProductRecipeList(int32 technic, int32 level);

enum : int32 { NO_RECIPE = -1, RECIPE_TOO_HARD = -2 };
/// The recipe that takes these materials, each in its number, and no others. When techniques share
/// one, the first alone has it. `levels` are the player's in the techniques 1 to 6.
int32 getProductRecipeID(int32 technic, const std::array<int32, 6>& levels,
                         const std::map<int32, int32>& materials);

/// The techniques that a recipe asks for, its own first.
std::vector<ProductionData> GetProductSkillData(int32 recipeID);
std::vector<ProductionData> GetMaterialData(int32 recipeID);
int32 GetGoodsID(int32 recipeID);      // 0 when there is no such recipe
int32 GetRecipeLevel(int32 recipeID);  // or -1

struct RecipeKind {
  bool isPlural = false;  // makes several pieces at once
  bool isStrengthening = false;
  int32 difficulty = 0, success = 0;
};
RecipeKind GetProductKind(int32 recipeID);

}  // namespace morva
