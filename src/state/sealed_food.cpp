/*
 * Loads the ids of sealed items from bin.zip and tells whether an item may be used.
 * SetSealFoodAndFertilizer() fills the list and sets the feature flag that
 * CheckIsUseableFoodAndFertilizer() looks at first; with the flag at 0, every item may be used.
 */
#include "state/sealed_food.h"

#include <algorithm>

#include "engine/base/global.h"
#include "foundation/lines.h"
#include "foundation/parse.h"
#include "gfx/archives/native_unzip.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

Global<std::vector<int32>> sealedItems;

}  // namespace

void SetSealFoodAndFertilizer() {
  // Emptied before the file is looked at, so that loading again without one leaves no old ids.
  sealedItems->clear();
  auto file = NativeUnzip::getZipedFile("bin.zip", "bin/SealFood.dat");
  const bool isListed = file && !file->empty();
  featureConfig().isUseSealFoodAndFertilizer = isListed;
  if (!isListed) return;
  for (auto line : linesOf(asText(*file)))
    if (auto id = parseInt(line)) sealedItems->push_back(*id);
}

const std::vector<int32>& sealedFoodAndFertilizer() { return *sealedItems; }

bool CheckIsUseableFoodAndFertilizer(int32 itemID) {
  return featureConfig().isUseSealFoodAndFertilizer == 0 ||
         std::ranges::find(*sealedItems, itemID) == sealedItems->end();
}

}  // namespace morva
