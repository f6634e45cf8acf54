/*
 * Brings three kinds of tables into one shape and finds the recipe for a chosen row.
 * crystalRecipes() picks the reader by kind and names the rows after the items. find() reckons a
 * place in `all` from the row, so the order that the readers give must stay.
 */
#include "features/relic/crystal_recipes.h"

#include <algorithm>

#include "state/master/item.h"
#include "state/master/relic.h"
#include "state/settings/configuration.h"

namespace morva {
namespace {

std::vector<CrystalRecipe> common(int32 cap) {
  std::vector<CrystalRecipe> all;
  for (const auto& [mission, element, memory, results] : GetCommonRelicCrystaItemAll(cap))
    all.push_back({mission, element, memory, {results.begin(), results.end()}});
  // A zero is an empty place. A recipe left without results stays, else all later places would
  // shift.
  for (auto& recipe : all) std::erase(recipe.results, 0);
  return all;
}

std::vector<CrystalRecipe> named(int32 cap) {
  std::vector<CrystalRecipe> all;
  for (const auto& [mission, element, memory, result] : GetDBNamedRelicCrystaItemAll(cap))
    all.push_back({mission, element, memory, {result}});
  return all;
}

/// Rows of one element that follow each other are one recipe. What more than one result there is
/// belongs to the first recipe: its element alone keeps secret what it becomes.
std::vector<CrystalRecipe> faded(int32) {
  std::vector<CrystalRecipe> all;
  // Rows (A, 1), (A, 2), (B, 3), (B, 4) give A the results 1, 2, 4 and B only 3.
  std::vector<int32> more;
  for (const auto& [element, result] : GetFadedMemoryItemAll())
    if (all.empty() || all.back().element != element)
      all.push_back({.element = element, .results = {result}});
    else
      more.push_back(result);
  if (!all.empty()) all.front().results.insert(all.front().results.end(), more.begin(), more.end());
  return all;
}

}  // namespace

CrystalRecipes crystalRecipes(CrystalRecipeKind kind) {
  // Indexed by kind, so it follows the order of CrystalRecipeKind.
  constexpr std::vector<CrystalRecipe> (*kRead[])(int32) = {common, named, faded};
  CrystalRecipes recipes{.all = kRead[kind](configuration().releaseMissionCap), .kind = kind};
  for (const auto& recipe : recipes.all) {
    const auto name = GetItemData(kind == FADED_MEMORY ? recipe.element : recipe.memory)->name;
    // Named crystals keep a row for each recipe, even under equal names, because their row is the
    // place in `all`.
    if (kind == NAMED_CRYSTAL || std::ranges::find(recipes.rows, name) == recipes.rows.end())
      recipes.rows.push_back(name);
  }
  return recipes;
}

const CrystalRecipe* CrystalRecipes::find(int32 row, int32 element) const {
  // A common row spans kCrystalElements recipes, which must lie together in the order of elements.
  // A negative place becomes huge by the cast and finds nothing.
  const auto place = size_t(kind == COMMON_CRYSTAL ? row * kCrystalElements + element : row);
  return place < all.size() ? &all[place] : nullptr;
}

}  // namespace morva
