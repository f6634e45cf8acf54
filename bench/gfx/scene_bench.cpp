// A field's things: decoding them must cost less than getting them out of their archive.
#include <benchmark/benchmark.h>

#include "gfx/archives/archive.h"
#include "gfx/scenegraph/pose.h"
#include "gfx/scenegraph/reader.h"
#include "sampleworld/models/archive.h"
#include "sampleworld/models/fields.h"

namespace morva {
namespace {

// Times three steps on one village's objects: getting the file out of an archive, decoding it, and
// animating the decoded scene. things() builds the bytes at its first call and keeps them, so that
// all three work on the same input.
const Bytes& things() {
  static const Bytes file = sample::makeVillage().objects;
  return file;
}

void inflate(benchmark::State& state) {
  auto path = std::filesystem::temp_directory_path() / "morva_scene_bench.zip";
  sample::writeArchive(path, {{"things.d4d", things()}}, "key");
  Archive archive(path);
  std::filesystem::remove(path);
  for (auto _ : state) benchmark::DoNotOptimize(archive.read(0, "key"));
}
BENCHMARK(inflate)->Unit(benchmark::kMillisecond);

void decode(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(readScene(things()));
}
BENCHMARK(decode)->Unit(benchmark::kMillisecond);

void pose(benchmark::State& state) {
  m3g::Pose pose(readScene(things()));
  // The scene is read once, outside the loop; each pass moves on by 16, so the first animates to
  // 16 and the second to 32.
  for (int32 time = 0; auto _ : state) pose.animate(time += 16);
}
BENCHMARK(pose)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace morva
