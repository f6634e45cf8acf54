// The fish that can be caught on the islands.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct FishDB {
  int32 id = 0;
  std::string name;
  int32 islandPoint = 0;
  int32 minSize = 0, maxSize = 0;
  int32 islandConditions = 0;
  int32 minDifficulty = 0, maxDifficulty = 0;
  int32 model = 0;
  std::string comment;
};

/// None when there is no such fish.
std::shared_ptr<const FishDB> FindFishData(int32 fishID);
int32 GetFishRecordNum();
std::vector<int32> GetAllFishDB();

}  // namespace morva
