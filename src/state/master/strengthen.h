// Recipes by which smiths strengthen equipment, create items and refine ores.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct NeededItem {
  int32 itemID = 0, count = 0;
};

struct SmithRecipe {
  int32 materialID = 0;  // by which the server knows it
  int32 itemID = 0;      // the equipment that becomes another; 0 when something new is made
  int32 product = 0;
  int32 price = 0;
  int32 addAttack = 0, addDefence = 0;
  int32 slot = 0;    // of the product
  std::string time;  // since when there is this recipe
  std::vector<NeededItem> needed;
};

/// What a smith offers. Some are kept back for now, but for who wants to see all.
std::vector<SmithRecipe> GetStrengthItemAll(int32 registerID, bool alsoSealed);
std::vector<SmithRecipe> GetDBCreateItemAll(int32 registerID, bool alsoSealed);

}  // namespace morva
