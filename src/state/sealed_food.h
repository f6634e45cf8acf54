// Food and fertilisers of the islands that the operators hold back.
#pragma once
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// Reads anew which ones, from the archive.
void SetSealFoodAndFertilizer();
const std::vector<int32>& sealedFoodAndFertilizer();

/// Always, while the feature isUseSealFoodAndFertilizer is off.
bool CheckIsUseableFoodAndFertilizer(int32 itemID);

}  // namespace morva
