/*
 * Works out places and colours from a clock that counts down, and keeps no state, so the same
 * arguments give the same result. Only NumberDrift::random brings in chance, once for a number,
 * and its result is handed back in with each call.
 */
#include "presentation/overlay/number_motion.h"

#include "engine/base/random.h"

namespace morva {
namespace {

using NumberMotion::kFontSize;

constexpr int32 kLeap = 800;             // milliseconds
constexpr int32 kApart = 100;            // milliseconds between two digits
constexpr int32 kWidth = kFontSize / 2;  // of a character

/// A parabola: highest at half the time.
constexpr int32 leap(int32 time) {
  // At 400 ms this gives 268, the top; at 800 and at 0 it gives 197.
  constexpr int32 kTop = 4 * kFontSize, kFlatness = -150'000, kHalf = kLeap / 2;
  return kTop + (time - kHalf) * (time - kHalf) * kFontSize / kFlatness;
}

}  // namespace

NumberDrift NumberDrift::random(bool shakes) {
  constexpr float kWidest = kFontSize * 4, kHighest = kFontSize * 5;
  NumberDrift drift{toWhole<int32>((randomFraction() - .5f) * kWidest)};
  if (shakes) drift.y = toWhole<int32>((.3f - randomFraction()) * kHighest);
  return drift;
}

namespace NumberMotion {

std::optional<Vector2> placeOf(NumberKind kind, int32 time, int32 length, int32 index,
                               NumberDrift drift) {
  if (kind == NumberKind::Experience) {
    if (time >= 0) return {};
    const int32 rise = kFontSize * -time / kLeap;
    return Vector2{0, float(4 * kFontSize + rise - index * kExperienceSize)};
  }
  // Digit 2 waits until the clock has fallen to 600, 200 ms after digit 0.
  if (time >= kLeap || time + kApart * index > kLeap) return {};
  const int32 aside = (kLeap - time) * drift.x / kLeap;
  if (kind == NumberKind::Word) return Vector2{float(aside), float(leap(time))};
  // Centres the row: three digits stand at -33, 0 and 33.
  const int32 left = (1 - length) * kWidth / 2;
  // A digit that has landed rests there while later ones still leap.
  const int32 ownTime = std::max(time + kApart * index, 0);
  return Vector2{float(left + index * kWidth + aside), float(leap(ownTime) + drift.y)};
}

Color pulse(uint32 color, uint32 other, int32 time, float speed) {
  return lerp(Color::argb(other), Color::argb(color), (std::cos(float(time) / speed) + 1) / 2);
}

}  // namespace NumberMotion
}  // namespace morva
