/*
 * Checks the conversions between hue and RGB, the colour tags put around texts, and the colour
 * chosen for a set of ailments. Expected values are exact, so they also fix how fractions are
 * rounded.
 */
#include "foundation/game_colors.h"

#include <gtest/gtest.h>

namespace morva {
namespace {

// Hues are in degrees and wrap round: -30 is 330, and 360 is 0. Fractions are cut off: 0.5 of 255
// is 127.5 and becomes 7F.
TEST(GameColors, comeFromHues) {
  struct {
    std::array<float, 3> hsv;
    uint32 color;
  } const cases[] = {
      {{0, 1, 1}, 0xFF0000},     {{60, 1, 1}, 0xFFFF00},     {{90, 1, 1}, 0x7FFF00},
      {{120, 1, 1}, 0x00FF00},   {{180, 1, 1}, 0x00FFFF},    {{240, 1, 1}, 0x0000FF},
      {{-30, 1, 1}, 0xFF007F},   {{360, 0.5f, 1}, 0xFF7F7F}, {{77, 1, 0}, 0x000000},
      {{77, 0, 0.5f}, 0x7F7F7F}, {{1e30f, 0, 1}, 0xFFFFFF},
  };
  for (const auto& [hsv, color] : cases) EXPECT_EQ(HSVToColor(hsv), color) << hsv[0];
}

TEST(GameColors, giveTheirHue) {
  using HSV = std::array<float, 3>;
  EXPECT_EQ(RGBToHSV(255, 0, 0), (HSV{0, 1, 1}));
  EXPECT_EQ(RGBToHSV(0, 0, 0), (HSV{0, 0, 0}));
  // This way the hue is a share of the full circle, not degrees: blue is 240 / 360.
  EXPECT_EQ(RGBToHSV(0, 0, 255)[0], 4.f / 6);
  EXPECT_NEAR(RGBToHSV(255, 0, 128)[0] * 360, 330, 0.2);
}

TEST(GameColors, markTexts) {
  EXPECT_EQ(GetEquipItemTag(), "<color=#00FF00FF>E </color>");
  EXPECT_EQ(AddTextColorTag("a", COLOR_CLEAR_RED), "<color=#FF000088>a</color>");
}

// Flags are combined in one number, and the gravest one decides, whatever else is set.
TEST(GameColors, showTheGravestAilment) {
  EXPECT_EQ(GetConditionAbnormalColorType(0x0001 | 0x0002), COLOR_ABNORMAL_POISON);
  EXPECT_EQ(GetConditionAbnormalColorType(0x0001 | 0x0100), COLOR_RED);
  EXPECT_EQ(GetConditionAbnormalColorType(0x0020), COLOR_WHITE);
}

}  // namespace
}  // namespace morva
