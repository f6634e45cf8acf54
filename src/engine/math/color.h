// Colours, each part from 0 to 1, in gamma space.
#pragma once
#include "engine/base/numbers.h"

namespace morva {

// The default is opaque white, which changes nothing when multiplied. Parts may leave the range
// from 0 to 1 in between; they are clamped when packed into a word.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  /// From and to the game's colour words, 0xAARRGGBB.
  static constexpr Color argb(uint32 word) {
    return {float(word >> 16 & 255) / 255, float(word >> 8 & 255) / 255, float(word & 255) / 255,
            float(word >> 24) / 255};
  }
  constexpr uint32 argb() const { return part(a) << 24 | part(r) << 16 | part(g) << 8 | part(b); }

  constexpr Color withAlpha(float alpha) const { return {r, g, b, alpha}; }
  friend constexpr Color operator*(Color x, Color y) {
    return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a};
  }
  friend bool operator==(Color, Color) = default;

 private:
  static constexpr uint32 part(float value) {
    // Adding a half rounds to the nearest step: 0.5 gives 127.5 + 0.5 = 128.
    return toWhole<uint32>(value < 0 ? 0 : value > 1 ? 255 : double(value) * 255 + 0.5);
  }
};

// t isn't clamped: from 0.25 to 0.5, a t of 2 gives 0.75.
constexpr Color lerp(Color a, Color b, float t) {
  return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t,
          a.a + (b.a - a.a) * t};
}

}  // namespace morva
