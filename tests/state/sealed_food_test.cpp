/*
 * Puts lists of sealed food into an archive, has them read and asks which numbers may be used.
 * Lines that are empty or hold no number are passed over.
 */
#include "state/sealed_food.h"

#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "sampleworld/models/archive.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

TEST(SealedFood, staysAwayUntilTheListIsEmpty) {
  settings().set("ZIP_PASSWORD", "open");
  auto serve = [](std::string_view list) {
    sample::writeArchive(dataFolder().root() / "bin.zip",
                         {{"bin/SealFood.dat", Bytes(list.begin(), list.end())}}, "open");
    SetSealFoodAndFertilizer();
  };
  serve("100\r\n\r\nfood\r\n200");
  EXPECT_THAT(sealedFoodAndFertilizer(), testing::ElementsAre(100, 200));
  EXPECT_FALSE(CheckIsUseableFoodAndFertilizer(200));
  EXPECT_TRUE(CheckIsUseableFoodAndFertilizer(201));
  // With the feature off, 200 may be used although the list still names it.
  featureConfig().isUseSealFoodAndFertilizer = 0;
  EXPECT_TRUE(CheckIsUseableFoodAndFertilizer(200));
  serve("");
  EXPECT_TRUE(CheckIsUseableFoodAndFertilizer(200));
}

}  // namespace
}  // namespace morva
