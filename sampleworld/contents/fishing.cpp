// What swims around the islands, and what it is caught with.
#include "sampleworld/contents/contents.h"
#include "sampleworld/contents/painted.h"
#include "sampleworld/models/fish.h"

namespace morva::sample {
namespace {

const auto fishing = settingLines(SettingsFile::Game,
                                  "isIslandFishing=1\n"
                                  "isFishDataNum=1\n"
                                  "isFishResultMessage=1");

const auto fish = masterRows(
    "IslandFishMaster",
    R"(FishID|FishName|GetIslandPoint|MinRandSize|MaxRandSize|AdventElement|BaseMinDifficulty|BaseMaxDifficulty|Model|Comment
1|小川の鮎|10|80|300|0|0|30|1|すばしこい。
2|縞あじ|16|200|600|0|10|50|2|@しまもようの魚。@朝によく釣れる。
3|大まぐろ|40|500|1200|0|20|60|3|力がつよい。)");

const auto tackle = masterRows("ItemMaster",
                               R"(ItemID|Name|Type|Attack|Slot|Model|Texture|Mode|Comment
4101|竹の釣り竿|19|1|0|2|2|262144|島の岸で使う。
5201|赤いうき|52|0|0|0|0|262144|魚がかかると沈む。
9501|みみず|2|0|0|0|0|262208|魚がよく食いつく。)");

// What fishing looks like. Places in a picture run from -1 to 1, y upwards.

constexpr Color kInk = rgb(0x1C2637), kPaper = rgb(0xF6EBCB), kWater = rgb(0x3E9AC2);

template <class ColorAt>
Bytes drawn(int width, int height, ColorAt colorAt) {
  return painted(width, height, [=](int column, int row) {
    return colorAt((float(column) + .5f) * 2 / float(width) - 1,
                   1 - (float(row) + .5f) * 2 / float(height));
  });
}

Bytes plain(int width, int height, Color color) {
  return drawn(width, height, [=](float, float) { return color; });
}

/// From above, looking along x.
bool isFish(float x, float y) {
  const bool isTail = x < -.45f && x > -.9f && std::abs(y) < (-x - .4f) * .8f;
  return isTail || std::hypot((x - .15f) / .72f, y / .36f) < 1;
}

Bytes disc(Color color, bool hasFish = false) {
  return drawn(128, 128, [=](float x, float y) {
    const float away = std::hypot(x, y);
    if (away > 1) return Color{0, 0, 0, 0};
    return away > .86f ? kInk : hasFish && isFish(x * 1.4f, y * 1.4f) ? kPaper : color;
  });
}

/// Turned by so many quarters of a half circle, from the left to the right.
Bytes arrow(Color color, int turn) {
  const float angle = float(turn - 2) * .55f;
  return drawn(128, 128, [=](float x, float y) {
    const float up = y * std::cos(angle) + x * std::sin(angle);
    const float aside = std::abs(x * std::cos(angle) - y * std::sin(angle));
    const bool isHead = up > 0 && up < .7f && aside < .7f - up;
    const bool isShaft = up <= 0 && up > -.6f && aside < .24f;
    return std::hypot(x, y) > 1 ? Color{0, 0, 0, 0} : isHead || isShaft ? kPaper : color;
  });
}

Bytes fishOf(Color color) {
  return drawn(128, 128, [=](float x, float y) {
    return isFish(x, y) ? color : isFish(x * .88f, y * .84f) ? kInk : Color{0, 0, 0, 0};
  });
}

/// A band with a fish on it.
Bytes banner(Color band, Color fish) {
  return drawn(450, 180, [=](float x, float y) {
    return isFish(x * 1.6f, y * .8f) ? fish : std::abs(y) < .8f ? band : Color{0, 0, 0, 0};
  });
}

Bytes sea() {
  return drawn(256, 256, [](float x, float y) {
    const float wave = std::sin(x * 9.42f + std::sin(y * 6.283f) * 1.5f) * std::sin(y * 9.425f);
    const float light = wave > .7f ? .16f : 0;
    return Color{kWater.r + light, kWater.g + light, kWater.b + light, 1};
  });
}

/// Red where fish escape.
Bytes rim() {
  return drawn(256, 256, [](float x, float y) {
    return y < -.9f ? kPaper : std::max(std::abs(x), y) > .9f ? rgb(0xC8453C) : kWater;
  });
}

Archives looks(const Keys&) {
  constexpr Color kGrey = rgb(0x9AA4AE), kYellow = rgb(0xE9C440), kRed = rgb(0xD8503E),
                  kGreen = rgb(0x5DB35A), kPurple = rgb(0x9A5CC8);
  Archives archives{{"land/fish_1.zip",
                     {{"fish_1.d4d", fishFigure({.8f, .26f, rgb(0x6E8A5A), rgb(0xE8E2C0)})},
                      {"fish_2.d4d", fishFigure({.85f, .38f, rgb(0x3E5E8A), rgb(0xF0D890), 3})},
                      {"fish_3.d4d", fishFigure({1, .42f, rgb(0x28405E), rgb(0xD8DEE4)})}}}};
  const std::pair<const char*, Bytes> pictures[] = {
      {"fish_gauge", plain(500, 32, kInk)},
      {"fish_bar", plain(15, 48, rgb(0xF2A03C))},
      {"fish_button", disc(rgb(0xF2A03C), true)},
      {"fish_reel", disc(kPaper)},
      {"fish_danger", rim()},
      {"fish_sea", sea()},
      {"fish_finish_zone", plain(320, 32, kPaper)},
      {"fish_cutin", banner(rgb(0xF2A03C), kPaper)},
      {"fish_icon", banner(kGreen, kPaper)},
      {"fish_miss", banner(kGrey, kInk)},
      {"arrow_04", arrow(kRed, 0)},
      {"arrow_00", arrow(kYellow, 1)},
      {"arrow_01", arrow(kGrey, 2)},
      {"arrow_02", arrow(kGreen, 3)},
      {"arrow_03", arrow(kPurple, 4)},
      {"fish_filter_gray", fishOf(kGrey)},
      {"fish_filter_yellow", fishOf(kYellow)},
      {"fish_filter_orenge", fishOf(kRed)},
      {"fish_filter_green", fishOf(kGreen)},
      {"fish_filter_parple", fishOf(kPurple)},
      {"fish_help_0", banner(kWater, kPaper)},
      {"fish_help_1", banner(rgb(0xF2A03C), kInk)},
      {"fish_help_2", banner(kYellow, kRed)},
  };
  for (const auto& [name, picture] : pictures)
    archives["ui.zip"][fmt::format("ui/island/{}.dat", name)] = picture;
  return archives;
}
const auto fishingLooks = archives<looks>();

}  // namespace
}  // namespace morva::sample
