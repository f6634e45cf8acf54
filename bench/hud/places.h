// The least that a map of 350 people and monsters can cost: what draws one is measured against it.
#pragma once
#include <benchmark/benchmark.h>

#include "engine/draw/quad_batch.h"

namespace morva {

constexpr int kPlaces = 350;

/// As parts of the map.
inline std::vector<Vector2> places() {
  std::vector<Vector2> all;
  for (int i = 0; i < kPlaces; ++i) all.push_back({float(i % 20) / 20, float(i / 20) / 20});
  return all;
}

inline void mapPlaces(benchmark::State& state) {
  const auto all = places();
  std::vector<QuadCorner> corners;
  for (auto _ : state) {
    corners.clear();
    for (const Vector2 place : all) {
      const Vector2 middle = place * 256;
      for (const Vector2 side : {Vector2{-4, -4}, {-4, 4}, {4, 4}, {4, -4}})
        corners.push_back({middle + side, {}, 0xFFFFFFFF});
    }
    benchmark::DoNotOptimize(corners.data());
  }
}

}  // namespace morva
