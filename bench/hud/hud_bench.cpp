// What the HUD does again and again: the map's marks of 200 people and 150 monsters beside a bare
// loop that maps the same places into one buffer; and messages cut into lines beside the toolkit's
// own query for where their lines begin.
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "bench/hud/places.h"
#include "engine/base/global.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text/text_layout.h"
#include "hud/map_marks.h"
#include "tests/allocations.h"
#include "ui/log/log_lines.h"

namespace morva {
namespace {

BENCHMARK(mapPlaces);

void mapMarks(benchmark::State& state) {
  resetGlobals();
  auto& canvas = SceneObject::create("canvas").add<Canvas>();
  auto& marks = SceneObject::create("marks", &canvas.object()).add<MapMarks>();
  marks.sprites = {Sprite::load("dot")};
  QuadBatch batch;
  const auto all = places();
  const auto paint = [&] {
    marks.show(all);
    batch.clear();
    marks.paint({batch, {}, 1, 1});
  };
  paint();
  allocations = 0;
  for (auto _ : state) paint();
  state.counters["allocations"] = double(allocations);
}
BENCHMARK(mapMarks);

std::vector<std::string> messages() {
  std::vector<std::string> all;
  for (int i = 0; i < 1000; ++i)
    all.push_back(
        i % 2 ? fmt::format("{}匹のキノコを倒して、経験値と薬草を手に入れた。次は港へ行こう。", i)
              : fmt::format("Defeated {} mushrooms on the way to the harbour at dawn", i));
  return all;
}

void lineQuery(benchmark::State& state) {
  const auto all = messages();
  for (auto _ : state)
    for (const auto& text : all)
      benchmark::DoNotOptimize(lineStarts(text, DISPLAY_LOG_FONT_SIZE, 904));
}
BENCHMARK(lineQuery)->Unit(benchmark::kMillisecond);

void cutMessages(benchmark::State& state) {
  const auto all = messages();
  for (auto _ : state)
    for (const auto& text : all) benchmark::DoNotOptimize(cutLogLines("", text, false));
}
BENCHMARK(cutMessages)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace morva
