// Randomness that is the same every time: pictures and landscapes are made anew at each build.
#pragma once
#include <cmath>

#include "engine/base/types.h"

namespace morva::sample {

/// 0 to 1, for each pair of whole numbers another one.
inline float random(int x, int y = 0, int seed = 0) {
  uint32 bits = uint32(x) * 0x9E3779B1u ^ uint32(y) * 0x85EBCA77u ^ uint32(seed) * 0xC2B2AE3Du;
  bits = (bits ^ bits >> 15) * 0x2C1B3C6Du;
  bits = (bits ^ bits >> 12) * 0x297A2D39u;
  return float((bits ^ bits >> 15) >> 8) / float(1 << 24);
}

/// Soft hills between 0 and 1, one a unit. They repeat after `columns` and `rows` units, if given.
inline float noise(float x, float y, int seed = 0, int columns = 0, int rows = 0) {
  int left = int(std::floor(x)), top = int(std::floor(y));
  auto soft = [](float t) { return t * t * (3 - 2 * t); };
  auto wrapped = [](int at, int size) { return size ? (at % size + size) % size : at; };
  auto corner = [&](int cx, int cy) {
    return random(wrapped(cx, columns), wrapped(cy, rows), seed);
  };
  float right = soft(x - float(left)), down = soft(y - float(top));
  float above = std::lerp(corner(left, top), corner(left + 1, top), right);
  float below = std::lerp(corner(left, top + 1), corner(left + 1, top + 1), right);
  return std::lerp(above, below, down);
}

/// Hills with ever smaller ones on them.
inline float roughness(float x, float y, int seed = 0, int columns = 0, int rows = 0) {
  float sum = 0, weight = 0.5f;
  for (int octave = 0; octave < 4; ++octave, weight /= 2) {
    sum += noise(x, y, seed + octave, columns, rows) * weight;
    x *= 2, y *= 2, columns *= 2, rows *= 2;
  }
  return sum / 0.9375f;
}

}  // namespace morva::sample
