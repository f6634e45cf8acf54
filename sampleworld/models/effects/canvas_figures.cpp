// Figures that stand on menus: the stamp card, and the lights of a rare find.
#include "sampleworld/models/effects/effects.h"
#include "sampleworld/models/effects/glow.h"

namespace morva::sample {
namespace {

constexpr int kStamps = 5;
constexpr float kApart = 1.5f;

/// Figures show their left at the right.
Vector3 placeOfStamp(int stamp) { return {float(kStamps / 2 - stamp) * kApart, 0, 0}; }

/// Five places for stamps. Higher cards have one more light below them.
Bytes stampCard() {
  std::vector<std::vector<Light>> levels;
  for (int level = 0; level <= kStamps; ++level) {
    std::vector<Light> lights;
    for (int i = 0; i < kStamps; ++i)
      lights.push_back({Light::Ring, Light::Upright, .7f, {{0, {}, placeOfStamp(i), {1, 1, 1}}}});
    for (int i = 0; i < level; ++i)
      lights.push_back({Light::Flare,
                        Light::Upright,
                        .3f,
                        {{0, {}, placeOfStamp(i) + Vector3{0, -1.1f, 0}, {1, 1, 1}}}});
    levels.push_back(std::move(lights));
  }
  return glowingFigure(rgb(0x7FD3C8), 2, levels);
}

/// An action for each number of stamps: the last one comes down while one looks.
Bytes stamps() {
  constexpr int kFrames = 12;
  std::vector<std::vector<Light>> counts;
  for (int count = 0; count <= kStamps; ++count) {
    std::vector<Light> lights;
    for (int i = 0; i < count; ++i) {
      const Vector3 at = placeOfStamp(i);
      Light stamp{Light::Circle, Light::Upright, .6f, {{0, {}, at, {1, 1, 1}}}};
      if (i == count - 1)
        stamp.keys = {
            {0, {}, at, sized(0)},   {3, Quaternion::euler({0, 0, 60}), at, sized(4)},
            {7, {}, at, sized(.9f)}, {8, {}, at, sized(1.15f)},
            {10, {}, at, sized(1)},
        };
      lights.push_back(std::move(stamp));
    }
    counts.push_back(std::move(lights));
  }
  return glowingFigure(rgb(0xFFC850), kFrames, counts);
}

/// Stars that light up from the middle to both sides.
Bytes rareFind() {
  constexpr int kFrames = 24, kStars = 15;
  std::vector<Light> lights;
  for (int i = 0; i < kStars; ++i) {
    const int side = i - kStars / 2, start = std::abs(side);
    const Vector3 at{float(side) * .75f, std::sin(float(i) * 2.4f) * .45f, 0};
    lights.push_back({Light::Flare,
                      Light::Upright,
                      .55f,
                      {{0, {}, at, sized(0)},
                       {start + 1, {}, at, sized(0)},
                       {start + 4, Quaternion::euler({0, 0, 40}), at, sized(1)},
                       {start + 12, Quaternion::euler({0, 0, 120}), at, sized(0)}}});
  }
  return glowingFigure(rgb(0xFFDC78), kFrames, {lights});
}

}  // namespace

Entries canvasFigureFiles() {
  return {
      {"efct_stamp_01.d4d", stampCard()},
      {"efct_stamp_02.d4d", stamps()},
      {"efct_raredrop.d4d", rareFind()},
  };
}

}  // namespace morva::sample
