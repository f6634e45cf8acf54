/*
 * Checks that a preset tells and changes its items only while it is loaded and no request is under
 * way; otherwise it answers -1.
 */
#include "net/packets/preset.h"

namespace morva {
namespace {

TEST(DressupPreset, tellsItsItemsOnceTheyAreLoaded) {
  DressupPreset preset;
  // Two settings of two parts each, so setting 1, part 0 holds 3.
  preset.settings = {{{{1}, {2}}}, {{{3}, {4}}}};
  preset.setDressupItemUuid(1, 0, 9);
  EXPECT_EQ(preset.getDressupItemUuid(1, 0), -1);

  preset.loaded = true;
  EXPECT_EQ(preset.getDressupItemUuid(1, 0), 3);
  preset.setDressupItemUuid(1, 0, 9);
  EXPECT_EQ(preset.getDressupItemUuid(1, 0), 9);
  for (auto [setting, part] : {
           std::pair(2, 0),
           {0, 2},
           {-1, 0},
           {0, -1},
       }) {
    // Outside the settings or parts, writing does nothing and reading gives -1.
    preset.setDressupItemUuid(setting, part, 9);
    EXPECT_EQ(preset.getDressupItemUuid(setting, part), -1);
  }

  preset.connectState = DressupPreset::CONNECT_SEND;
  EXPECT_EQ(preset.getDressupItemUuid(1, 0), -1);
}

}  // namespace
}  // namespace morva
