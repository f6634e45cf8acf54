#include "state/master/strengthen.h"

#include "state/master/query.h"

namespace morva {
namespace {

using namespace master;

constexpr Table kStrengthenings{"ItemStrength",
                                Column{"MaterialID", &StrengthData::materialID},
                                Column{"ItemID", &StrengthData::itemID},
                                Column{"StrengthItemID", &StrengthData::strengthItemID},
                                Column{"StrengthPrice", &StrengthData::strengthPrice},
                                Column{"AddAttack", &StrengthData::addAttack},
                                Column{"AddDefence", &StrengthData::addDefence},
                                Column{"AddSlot", &StrengthData::addSlot},
                                Column{"Time", &StrengthData::time}};

using CreateData = StrengthAndProductionMenuCreateData;
constexpr Table kCreations{"ItemCreate",
                           Column{"MaterialID", &CreateData::materialID},
                           Column{"ItemID", &CreateData::itemID},
                           Column{"CreatePrice", &CreateData::createPrice},
                           Column{"Slot", &CreateData::slot},
                           Column{"RandomFlag", &CreateData::randomFlag},
                           Column{"Time", &CreateData::time}};

constexpr Table kMaterials{"MaterialList", Column{"ItemID", &NeededItem::itemID},
                           Column{"NeedNum", &NeededItem::count}};

template <class Recipe>
std::vector<Recipe> withMaterials(std::vector<Recipe> recipes) {
  for (auto& recipe : recipes)
    recipe.needed = all(kMaterials, "WHERE MaterialID = ?", recipe.materialID);
  return recipes;
}

}  // namespace

std::vector<StrengthData> GetStrengthItemAll(int32 registerID, bool isGameMaster) {
  return withMaterials(all(kStrengthenings,
                           "WHERE RegisterID = ? AND (? OR NOT EXISTS (SELECT 1 FROM "
                           "SealStrengthAndCreateItem AS sealed "
                           "WHERE sealed.ItemID = StrengthItemID))",
                           registerID, isGameMaster));
}

std::vector<CreateData> GetDBCreateItemAll(int32 registerID, bool isGameMaster) {
  return withMaterials(all(kCreations,
                           "WHERE RegisterID = ? AND (? OR NOT EXISTS (SELECT 1 FROM "
                           "SealStrengthAndCreateItem AS sealed "
                           "WHERE sealed.ItemID = ItemCreate.ItemID))",
                           registerID, isGameMaster));
}

}  // namespace morva
