// Entering an area: beside what it costs to get the same entries out of their archive.
#include <benchmark/benchmark.h>

#include <thread>

#include "engine/app/frame.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "gfx/archives/archive.h"
#include "sampleworld/models/archive.h"
#include "sampleworld/models/fields.h"
#include "state/master/db_access.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

constexpr const char *kKey = "key", *kField = "normal/field_200.zip";

/// The sample world's places, in a data folder of their own.
struct Places {
  Places() {
    setenv("MORVA_DATA", folder.c_str(), 1);
    settings().set("ZIP_PASSWORD", kKey);
    settings().set("DATA_KEY", kKey);
    DBAccess::Instance().OpenDB();
    DBAccess::Instance().ExecSQL(
        asBytes("CREATE TABLE Area (AreaID INTEGER, Name TEXT, Mode INTEGER);\n"));
    for (const auto& [name, entries] : sample::placeArchives())
      sample::writeArchive(dataFolder().root() / name, entries, kKey);
  }
  ~Places() { std::filesystem::remove_all(folder); }

  const std::filesystem::path folder = std::filesystem::temp_directory_path() / "morva_area_bench";
};
void needPlaces() { static const Places places; }

void inflates(benchmark::State& state) {
  needPlaces();
  const Archive archive(dataFolder().root() / kField);
  for (auto _ : state)
    for (const char* name : {"field_0.d4d", "field_0_obj.d4d", "field_0_0.bmp", "mapImg_0.jpg"})
      benchmark::DoNotOptimize(archive.read(*archive.find(name), kKey));
}
BENCHMARK(inflates)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

/// Each time all models are read anew: nobody shows those of the last area any more.
void entersAnArea(benchmark::State& state) {
  needPlaces();
  auto& area = SceneObject::create("Area").add<AreaManager>();
  double longest = 0;
  for (auto _ : state) {
    for (auto change = area.MapChangeAsync(200); !change.done();) {
      const auto begin = std::chrono::steady_clock::now();
      runFrame();
      const std::chrono::duration<double> frame = std::chrono::steady_clock::now() - begin;
      longest = std::max(longest, frame.count());
      std::this_thread::sleep_for(std::chrono::milliseconds(5));  // the workers go on
    }
    state.PauseTiming();
    area.look.ClearMap();
    for (int i = 0; i < 3; ++i) runFrame();
    state.ResumeTiming();
  }
  state.counters["longest frame, ms"] = longest * 1000;
  destroyNow(Ref<SceneObject>(area.object()));
}
BENCHMARK(entersAnArea)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

}  // namespace
}  // namespace morva
