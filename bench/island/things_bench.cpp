// An island that is full: what its things cost in a frame, beside moving their models alone.
#include <benchmark/benchmark.h>

#include "bench/scenes/in_field.h"
#include "characters/player.h"
#include "engine/app/application.h"
#include "engine/base/clock.h"
#include "island/things/island_object_manager.h"
#include "island/visit/enter.h"
#include "state/customer.h"
#include "state/island.h"
#include "tests/allocations.h"

namespace morva {
namespace {

/// With benches and music boxes in rows around the player.
struct OnIsland : InField {
  // Walks through the game's own menus to the island, then swaps the layout for a full one and has
  // the manager set up again from it.
  OnIsland() {
    NativeConnection::goToIslands();
    somebody.tap("自分のアイランド", "自分のアイランドへ");
    // The scene's name alone is not enough: the player must exist and be logged in before the
    // layout is touched.
    Somebody::until([] {
      const auto player = Player::Instance();
      return activeScene() == "Island" && player && player->isLoginGame;
    });
    constexpr int32 kBench = 51001, kMusicBox = 51004;
    auto& layout = customer().part<IslandState>().layout.list;
    layout.resize(1);  // the land itself
    // Rows of 16, two apart: i = 17 is a bench at x 16 + 1 * 2 = 18 and z 24 + 1 * 2 = 26.
    for (int32 i = 0; i < IslandObjectManager::ISLAND_SET_ABLE_MAX; ++i)
      layout.push_back({.itemID = i % 2 ? kBench : kMusicBox,
                        .arangeUuid = i + 1,
                        .x = int16(16 + i % 16 * 2),
                        .z = int16(24 + i / 16 * 2)});
    things().Dispose();
    things().initialize();
    Somebody::frames(3);
  }
  static IslandObjectManager& things() { return *IslandObjectManager::Instance(); }
};

// Takes a plain function pointer, so a step can capture nothing and reaches the island through
// OnIsland::things().
void run(benchmark::State& state, void (*step)()) {
  const OnIsland island;
  // After SkipWithError the timed loop makes no pass.
  if (OnIsland::things().getObjnum() != IslandObjectManager::ISLAND_SET_ABLE_MAX)
    state.SkipWithError("not everything is there");
  clock().pass(1. / application().targetFrameRate());  // else fewer and fewer things show
  clock().beginFrame();
  // One step outside the timing, so that what is allocated only the first time stays out of the
  // count.
  step();
  const size_t before = allocations;
  for (auto _ : state) step();
  // The total of all passes, not a mean.
  state.counters["allocations"] = double(allocations - before);
}

void modelsAlone(benchmark::State& state) {
  run(state, [] {
    for (const auto& [uuid, thing] : OnIsland::things().getIslandObjList()) {
      thing->islupdate();
      thing->drawFrame();
    }
  });
}
void aFullIsland(benchmark::State& state) {
  run(state, [] { OnIsland::things().UpdateFromScene(); });
}
BENCHMARK(modelsAlone)->Unit(benchmark::kMicrosecond);
BENCHMARK(aFullIsland)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace morva
