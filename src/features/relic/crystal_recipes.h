// Out of which elements and memories crystals are made.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

enum CrystalRecipeKind : int32 { COMMON_CRYSTAL, NAMED_CRYSTAL, FADED_MEMORY };

struct CrystalRecipe {
  int32 mission = 0;
  int32 element = 0, memory = 0;  // items; a faded memory takes no other
  std::vector<int32> results;     // items, of which one comes out
};

struct CrystalRecipes {
  std::vector<CrystalRecipe> all;  // for each memory seven common ones, one of each element
  std::vector<std::string> rows;   // what the player chooses from
  /// Null when there is none.
  const CrystalRecipe* find(int32 row, int32 element) const;
  CrystalRecipeKind kind = COMMON_CRYSTAL;
};
inline constexpr int32 kCrystalElements = 7;

/// Those that are open by now.
CrystalRecipes crystalRecipes(CrystalRecipeKind kind);

}  // namespace morva
