// Numbers as the game's files and rules pack them.
#pragma once
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/math/color.h"

namespace morva {

/// Cut towards 0 to the 256ths that servers place things by.
constexpr float BigDecimal(float value) { return float(toWhole<int32>(double(value) * 256)) / 256; }

/// One of 0, 0.01, 0.02 and so on up to 1, both ends included.
inline double Random01() { return randomBetween(0, 101) / 100.0; }

/// 0xAARRGGBB with each part cut down to a whole number; Color::argb rounds instead.
constexpr int32 ConvertColorToInt32(Color color) {
  auto part = [](float value) { return toWhole<uint8>(value * 255.0f); };
  return int32(uint32(part(color.a)) << 24 | uint32(part(color.r)) << 16 |
               uint32(part(color.g)) << 8 | part(color.b));
}

}  // namespace morva
