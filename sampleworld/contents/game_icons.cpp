// What the guessing game shows: a stone with a rune, and crowns for the first places.
#include "sampleworld/contents/contents.h"
#include "sampleworld/contents/painted.h"
#include "sampleworld/models/picture.h"

namespace morva::sample {
namespace {

constexpr int kSize = 128;

/// Grey, for the game gives it the colour that it needs. `inside` counts pixels from the edge.
Bytes rune() {
  return painted(kSize, kSize, [](int column, int row) {
    const float x = std::abs(float(column) - 63.5f), y = float(row) - 63.5f;
    const float inside = std::min(49 - x, (60 - std::abs(y) - .6f * x) * .86f);
    const float stem = 6 - x, arms = 5.5f - std::abs(y + 22 - x) * .7f;
    const float sign = std::max(std::abs(y) < 34 ? stem : -1, x < 26 ? arms : -1);
    const float light = inside < 10 || sign > 0 ? 1 : .72f;
    return Color{light, light, light, std::clamp(inside, 0.f, 1.f)};
  });
}

Bytes crown(Color metal) {
  return painted(kSize, kSize, [=](int column, int row) {
    constexpr float kTooth = 37;
    const float x = float(column) - 63.5f, up = 108 - float(row);
    const float away = std::abs(std::remainder(x, kTooth));  // from the nearest point's middle
    const float inside =
        std::min({up, 55.5f - std::abs(x), (84 - std::abs(x) * .25f - 2.9f * away - up) * .33f});
    const float light = up < 20 ? .8f : away < 5 && up > 30 && up < 42 ? .6f : 1;
    return Color{metal.r * light, metal.g * light, metal.b * light, std::clamp(inside, 0.f, 1.f)};
  });
}

Archives gameIcons(const Keys&) {
  return {{"ui.zip",
           {{"ui/icon/runa.dat", rune()},
            {"ui/icon/raid_ranking_crown_2_gold.dat", crown(rgb(0xFFD24A))},
            {"ui/icon/raid_ranking_crown_3_silver.dat", crown(rgb(0xD8E2EC))},
            {"ui/icon/raid_ranking_crown_4_bronze.dat", crown(rgb(0xD8935A))}}}};
}
const auto icons = archives<gameIcons>();

}  // namespace
}  // namespace morva::sample
