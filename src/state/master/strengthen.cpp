/*
 * Reads the recipes of one smith, chosen by RegisterID, and gives each its materials. The
 * strengthening and creation tables both fill SmithRecipe, though they map their columns
 * differently. Both public functions query their recipes first and then pass them through
 * withMaterials(), which joins them to the material rows by materialID.
 */
#include "state/master/strengthen.h"

#include <unordered_map>

#include "state/master/query.h"

namespace morva {
namespace {

using namespace master;

constexpr Table kStrengthenings{"ItemStrength",
                                Column{"MaterialID", &SmithRecipe::materialID},
                                Column{"ItemID", &SmithRecipe::itemID},
                                Column{"StrengthItemID", &SmithRecipe::product},
                                Column{"StrengthPrice", &SmithRecipe::price},
                                Column{"AddAttack", &SmithRecipe::addAttack},
                                Column{"AddDefence", &SmithRecipe::addDefence},
                                Column{"AddSlot", &SmithRecipe::slot},
                                Column{"Time", &SmithRecipe::time}};

// ItemID is the product here, while in ItemStrength it is the equipment that goes in.
// SmithRecipe::itemID has no column, so it stays 0, as do addAttack and addDefence.
constexpr Table kCreations{"ItemCreate",
                           Column{"MaterialID", &SmithRecipe::materialID},
                           Column{"ItemID", &SmithRecipe::product},
                           Column{"CreatePrice", &SmithRecipe::price},
                           Column{"Slot", &SmithRecipe::slot},
                           Column{"Time", &SmithRecipe::time}};

// One row is one material. Rows with the same `list` make up the needs of a recipe.
struct ListedMaterial {
  int32 list = 0;
  int32 item = 0, count = 0;
};
constexpr Table kListedMaterials{"MaterialList", Column{"MaterialID", &ListedMaterial::list},
                                 Column{"ItemID", &ListedMaterial::item},
                                 Column{"NeedNum", &ListedMaterial::count}};

// Reads the whole material table once per call and groups it, which spares a query for each
// recipe. Rows (7, 101, 2) and (7, 102, 1) give a recipe with materialID 7 two needs: two of item
// 101 and one of 102.
std::vector<SmithRecipe> withMaterials(std::vector<SmithRecipe> recipes) {
  std::unordered_map<int32, std::vector<NeededItem>> lists;
  for (const auto& row : all(kListedMaterials, ""))
    lists[row.list].push_back({row.item, row.count});
  // The list is copied, not moved, because several recipes may share a materialID. One without
  // rows gets an empty list.
  for (auto& recipe : recipes) recipe.needed = lists[recipe.materialID];
  return recipes;
}

}  // namespace

std::vector<SmithRecipe> GetStrengthItemAll(int32 registerID, bool alsoSealed) {
  // The second parameter is alsoSealed: when true, it satisfies the OR and sealed recipes are
  // returned too. The seal is looked up by the product, not by the equipment that goes in.
  return withMaterials(all(kStrengthenings,
                           "WHERE RegisterID = ? AND (? OR NOT EXISTS (SELECT 1 FROM "
                           "SealStrengthAndCreateItem AS sealed "
                           "WHERE sealed.ItemID = StrengthItemID))",
                           registerID, alsoSealed));
}

std::vector<SmithRecipe> GetDBCreateItemAll(int32 registerID, bool alsoSealed) {
  // ItemID needs its table's name here. Inside the subquery a bare ItemID would mean that of
  // `sealed`, which equals itself in every row with a value.
  return withMaterials(all(kCreations,
                           "WHERE RegisterID = ? AND (? OR NOT EXISTS (SELECT 1 FROM "
                           "SealStrengthAndCreateItem AS sealed "
                           "WHERE sealed.ItemID = ItemCreate.ItemID))",
                           registerID, alsoSealed));
}

}  // namespace morva
