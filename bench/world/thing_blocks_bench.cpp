// Walking on an island: over a bridge, beside the same steps on bare ground.
#include <benchmark/benchmark.h>

#include "world/ground/thing_blocks.h"

namespace morva {
namespace {

// Times ThingBlocks::walk for small steps along x, with the same blocks in both benchmarks: only z
// differs, 2.5 for bare ground and 5.5 for the bridge.
constexpr int32 kFrame = 16;

ScriptHeight row(std::initializer_list<uint8> tenths) {
  return {.m_centerX = 14,
          .m_centerY = 5,
          .m_width = int32(tenths.size()),
          .m_height = 1,
          .m_heightData = tenths};
}

void walk(benchmark::State& state, float z) {
  ThingBlocks blocks;
  blocks.add(1, 0, row({8, 16, 24, 0, 0, 24, 16, 8}));
  blocks.add(1, 0, row({0, 0, 0, 30, 30, 0, 0, 0}), /*isThin=*/true);
  ThingBlocks::Walker walker;
  Vector3 at{9, 0, z};
  for (auto _ : state) {
    const Vector3 before = at;
    at = {at.x + .12f, at.y / 2, z};
    blocks.walk(before, at, walker, kFrame);
    // Starts over at x 9 beyond x 19, so that the steps keep crossing the same stretch however
    // many passes there are.
    if (at.x > 19) at = {9, 0, z};
  }
  benchmark::DoNotOptimize(at);
}
void stepsOnBareGround(benchmark::State& state) { walk(state, 2.5f); }
void stepsOverABridge(benchmark::State& state) { walk(state, 5.5f); }
BENCHMARK(stepsOnBareGround);
BENCHMARK(stepsOverABridge);

}  // namespace
}  // namespace morva
