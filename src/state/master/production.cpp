#include "state/master/production.h"

#include <algorithm>

#include "engine/base/global.h"
#include "state/master/item.h"
#include "state/master/query.h"
#include "state/master/remembered.h"

namespace morva {
namespace {

using namespace master;

constexpr Table kProductionSkills{"ProductionSkill", Column{"Technic", &ProductionData::id},
                                  Column{"Level", &ProductionData::num}};
constexpr Table kProductionMaterials{"ProductionMaterial", Column{"ItemId", &ProductionData::id},
                                     Column{"ItemNum", &ProductionData::num}};

struct Kind {
  int32 MultiFlag = 0, Type = 0, Difficulty = 0, Success = 0;
};
constexpr Table kKinds{"ProductionType", Column{"MultiFlag", &Kind::MultiFlag},
                       Column{"Type", &Kind::Type}, Column{"Difficulty", &Kind::Difficulty},
                       Column{"Success", &Kind::Success}};

Global<Remembered<int32, bool>> sealedRecipes;

bool belongsTo(int32 recipe, int32 technic) {
  auto main = scalar<int32>(
      "SELECT Technic FROM ProductionSkill WHERE RecipeIndex = ? AND Grade = 0", recipe);
  return main.value_or(technic) == technic;
}

bool takes(int32 recipe, const std::map<int32, int32>& materials) {
  auto needed = GetMaterialData(recipe);
  return needed.size() == materials.size() && std::ranges::all_of(needed, [&](auto& one) {
           auto given = materials.find(one.id);
           return given != materials.end() && given->second == one.num;
         });
}

}  // namespace

bool isSealedRecipe(int32 recipeID) {
  return sealedRecipes->get(recipeID, [=] {
    return exists("SELECT 1 FROM SealProduction WHERE RecipeIndex = ?", recipeID);
  });
}

std::vector<ProductionRecipeData> getProductRecipeList(int32 technic, int32 level) {
  std::vector<ProductionRecipeData> recipes;
  for (int32 recipe : list<int32>("SELECT RecipeIndex FROM ProductionSkill "
                                  "WHERE Technic = ? AND Level <= ? ORDER BY SortID",
                                  technic, level))
    if (belongsTo(recipe, technic) && !isSealedRecipe(recipe))
      recipes.push_back({recipe, GetItemData(GetGoodsID(recipe))->name});
  return recipes;
}

int32 getProductRecipeID(int32 technic, const std::array<int32, 6>& levels,
                         const std::map<int32, int32>& materials) {
  if (materials.empty()) return NO_RECIPE;
  auto tooHard = [&](const ProductionData& skill) {
    bool isKnown = skill.id >= 1 && skill.id <= int32(levels.size());
    return (isKnown ? levels[size_t(skill.id - 1)] : 0) < skill.num;
  };
  for (int32 recipe : list<int32>("SELECT RecipeIndex FROM ProductionMaterial "
                                  "WHERE ItemId = ? AND ItemNum = ? ORDER BY RecipeIndex",
                                  materials.begin()->first, materials.begin()->second)) {
    auto skills = GetProductSkillData(recipe);
    if (skills.empty() || !takes(recipe, materials)) continue;
    if (!belongsTo(recipe, technic)) return NO_RECIPE;
    if (std::ranges::any_of(skills, tooHard)) return RECIPE_TOO_HARD;
    return isSealedRecipe(recipe) ? NO_RECIPE : recipe;
  }
  return NO_RECIPE;
}

std::vector<ProductionData> GetProductSkillData(int32 recipeID) {
  return all(kProductionSkills, "WHERE RecipeIndex = ? ORDER BY Grade", recipeID);
}

std::vector<ProductionData> GetMaterialData(int32 recipeID) {
  return all(kProductionMaterials, "WHERE RecipeIndex = ?", recipeID);
}

int32 GetGoodsID(int32 recipeID) {
  return scalar<int32>("SELECT ItemId FROM ProductionGoods WHERE RecipeIndex = ?", recipeID)
      .value_or(0);
}

int32 GetRecipeLevel(int32 recipeID) {
  return scalar<int32>("SELECT Level FROM ProductionSkill WHERE RecipeIndex = ? AND Grade = 0",
                       recipeID)
      .value_or(-1);
}

RecipeKind GetProductKind(int32 recipeID) {
  auto kind = one(kKinds, "WHERE RecipeIndex = ?", recipeID);
  if (!kind) return {};
  return {kind->MultiFlag == 1, kind->Type == 1, kind->Difficulty, kind->Success};
}

}  // namespace morva
