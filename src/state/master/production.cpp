/*
 * Puts recipes together from five tables and finds them by technique or by materials. readRecipes
 * builds the whole map at once, and knownRecipes keeps it until the database's edition changes, so
 * both searches walk the same recipes in the order of their ids. A recipe exists only if
 * ProductionSkill has a row for it.
 */
#include "state/master/production.h"

#include <algorithm>

#include "engine/base/global.h"
#include "state/master/query.h"
#include "state/master/remembered.h"

namespace morva {
namespace {

using namespace master;

struct SkillRow {
  int32 recipe = 0, technic = 0, level = 0, place = 0;
};
constexpr Table kSkillRows{"ProductionSkill", Column{"RecipeIndex", &SkillRow::recipe},
                           Column{"Technic", &SkillRow::technic}, Column{"Level", &SkillRow::level},
                           Column{"SortID", &SkillRow::place}};

struct MaterialRow {
  int32 recipe = 0, item = 0, count = 0;
};
constexpr Table kMaterialRows{"ProductionMaterial", Column{"RecipeIndex", &MaterialRow::recipe},
                              Column{"ItemId", &MaterialRow::item},
                              Column{"ItemNum", &MaterialRow::count}};
// Goods and sealed recipes borrow MaterialRow, whose members not named here stay 0.
constexpr Table kGoods{"ProductionGoods", Column{"RecipeIndex", &MaterialRow::recipe},
                       Column{"ItemId", &MaterialRow::item}};
constexpr Table kSealed{"SealProduction", Column{"RecipeIndex", &MaterialRow::recipe}};

struct KindRow {
  int32 recipe = 0, MultiFlag = 0, Type = 0, Difficulty = 0, Success = 0;
};
constexpr Table kKindRows{"ProductionType",
                          Column{"RecipeIndex", &KindRow::recipe},
                          Column{"MultiFlag", &KindRow::MultiFlag},
                          Column{"Type", &KindRow::Type},
                          Column{"Difficulty", &KindRow::Difficulty},
                          Column{"Success", &KindRow::Success}};

using Recipes = std::map<int32, std::shared_ptr<ProductionRecipe>>;

std::shared_ptr<const Recipes> readRecipes() {
  Recipes recipes;
  // This has to come first, since only these rows create recipes. Each one thereby has at least
  // one skill, and the searches below rely on that when they call skills.front(). Grade puts the
  // recipe's own technique in front, and place comes from that same row.
  for (const auto& row : all(kSkillRows, "ORDER BY RecipeIndex, Grade")) {
    auto& recipe = recipes[row.recipe];
    if (!recipe)
      recipe = std::make_shared<ProductionRecipe>(
          ProductionRecipe{.id = row.recipe, .place = row.place});
    recipe->skills.push_back({row.technic, row.level});
  }
  // Rows of a recipe that has no skill are passed over, not added.
  const auto add = [&](const auto& rows, auto take) {
    for (const auto& row : rows)
      if (auto recipe = recipes.find(row.recipe); recipe != recipes.end())
        take(*recipe->second, row);
  };
  add(all(kMaterialRows, ""), [](ProductionRecipe& recipe, const MaterialRow& row) {
    recipe.materials.push_back({row.item, row.count});
  });
  // If several rows name the same recipe, the last one read stays.
  add(all(kGoods, ""),
      [](ProductionRecipe& recipe, const MaterialRow& row) { recipe.product = row.item; });
  add(all(kSealed, ""),
      [](ProductionRecipe& recipe, const MaterialRow&) { recipe.isSealed = true; });
  add(all(kKindRows, ""), [](ProductionRecipe& recipe, const KindRow& row) {
    recipe.isPlural = row.MultiFlag == 1;
    recipe.isStrengthening = row.Type == 1;
    recipe.difficulty = row.Difficulty;
    recipe.success = row.Success;
  });
  return std::make_shared<Recipes>(std::move(recipes));
}

Global<Remembered<int32, std::shared_ptr<const Recipes>>> knownRecipes;
// The single key 0 stands for the whole map.
std::shared_ptr<const Recipes> recipes() { return knownRecipes->get(0, readRecipes); }

// With equal sizes, finding each needed item among the given ones also rules out extra ones. The
// number must be exact: 3 pieces don't do where 2 are needed.
bool takes(const ProductionRecipe& recipe, const std::map<int32, int32>& materials) {
  return recipe.materials.size() == materials.size() &&
         std::ranges::all_of(recipe.materials, [&](const ProductionData& needed) {
           const auto given = materials.find(needed.id);
           return given != materials.end() && given->second == needed.num;
         });
}

}  // namespace

std::vector<RecipeRef> getProductRecipeList(int32 technic, int32 level) {
  std::vector<RecipeRef> offered;
  for (const auto& [id, recipe] : *recipes()) {
    // Only the first skill decides; the level of any further one isn't looked at.
    const auto& own = recipe->skills.front();
    if (own.id == technic && own.num <= level && !recipe->isSealed) offered.push_back(recipe);
  }
  // Recipes with the same place keep the order of their ids: ids 4, 7, 9 with places 2, 1, 2 come
  // out as 7, 4, 9.
  std::ranges::stable_sort(offered, {}, &ProductionRecipe::place);
  return offered;
}

RecipeRef findProductRecipe(int32 technic, const std::map<int32, int32>& materials) {
  // The first match ends the search, even if it is sealed or belongs to another technique. If
  // recipes 3 and 8 take the same materials and 3 is of another technique, the answer is null and
  // 8 is never tried.
  for (const auto& [id, recipe] : *recipes())
    if (!materials.empty() && takes(*recipe, materials))
      return recipe->skills.front().id == technic && !recipe->isSealed ? recipe : nullptr;
  return nullptr;
}

}  // namespace morva
