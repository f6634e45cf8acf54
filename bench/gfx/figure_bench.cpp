// 350 people who walk: posing them must cost little more than the products of matrices that it
// cannot do without; and decoding their files less than getting them out of their archives.
#include <benchmark/benchmark.h>

#include "bench/gfx/people.h"
#include "gfx/archives/archive.h"
#include "gfx/bitmap.h"

namespace morva {
namespace {

// Times three jobs beside poseFigures, which people.h supplies. multiplyTheirMatrices does the
// products of matrices for as many figures with everything else taken out of its loop, so it is
// the floor for posing them. inflateABody reads a body's two files out of an archive, and
// decodeABody turns the same two files into a shape and an image. The figures to compare are the
// first with the second, and the third with the fourth.
BENCHMARK(poseFigures)->Unit(benchmark::kMicrosecond);

void multiplyTheirMatrices(benchmark::State& state) {
  Figure figure = walker();
  auto& bones = figure.shape->bones;
  std::vector<std::vector<Matrix4>> motions(kPeople);
  for (int i = 0; i < kPeople; ++i)
    for (int32 bone = 0; bone < figure.GetBoneNum(); ++bone)
      motions[size_t(i)].push_back(figure.mtra->pose(1, bone, float(i % 24)));
  // inFigure is scratch that the next figure overwrites; toWorld keeps a row for each figure. With
  // 20 bones, bone 3 of figure 2 lands in 2 * 20 + 3 = 43.
  std::vector<Matrix4> places(kPeople), inFigure(bones.size()), toWorld(bones.size() * kPeople);
  for (auto _ : state)
    for (size_t i = 0; i < kPeople; ++i)
      for (size_t bone = 0; bone < bones.size(); ++bone) {
        auto& [parent, rest, fromRest] = bones[bone];
        Matrix4 moved = rest * motions[i][bone];
        // A parent has to stand before its children in bones: otherwise this would read the matrix
        // that the figure before left there. A negative parent marks a root.
        inFigure[bone] = parent < 0 ? moved : inFigure[size_t(parent)] * moved;
        toWorld[i * bones.size() + bone] = places[i] * inFigure[bone] * fromRest;
      }
  benchmark::DoNotOptimize(toWorld.data());
}
BENCHMARK(multiplyTheirMatrices)->Unit(benchmark::kMicrosecond);

void inflateABody(benchmark::State& state) {
  auto path = std::filesystem::temp_directory_path() / "morva_figure_bench.zip";
  sample::writeArchive(path,
                       {
                           {"body.mbac", body().model},
                           {"body.bmp", body().texture},
                       },
                       "key");
  Archive archive(path);
  // The loop reads after the file's name is gone, so Archive must need the path in its constructor
  // alone.
  std::filesystem::remove(path);
  for (auto _ : state)
    for (size_t entry : {0, 1}) benchmark::DoNotOptimize(archive.read(entry, "key"));
}
BENCHMARK(inflateABody)->Unit(benchmark::kMicrosecond);

void decodeABody(benchmark::State& state) {
  for (auto _ : state) {
    benchmark::DoNotOptimize(FigureShape::read(body().model));
    benchmark::DoNotOptimize(readBitmap(body().texture).image());
  }
}
BENCHMARK(decodeABody)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace morva
