// Recipes by which shops strengthen equipment, create items and refine ores.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct NeededItem {
  int32 itemID = 0, count = 0;
};

struct StrengthData {
  int32 materialID = 0;
  int32 itemID = 0, strengthItemID = 0;  // from what to what
  int32 strengthPrice = 0;
  int32 addAttack = 0, addDefence = 0, addSlot = 0;
  std::string time;  // since when there is this recipe
  std::vector<NeededItem> needed;
};

struct StrengthAndProductionMenuCreateData {
  int32 materialID = 0;
  int32 itemID = 0;
  int32 createPrice = 0, slot = 0, randomFlag = 0;
  std::string time;
  std::vector<NeededItem> needed;
};

/// What a shop offers. Game masters see the recipes too that are kept back for now.
std::vector<StrengthData> GetStrengthItemAll(int32 registerID, bool isGameMaster);
std::vector<StrengthAndProductionMenuCreateData> GetDBCreateItemAll(int32 registerID,
                                                                    bool isGameMaster);

}  // namespace morva
