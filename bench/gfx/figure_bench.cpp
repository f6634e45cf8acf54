// 350 people who walk: posing them must cost little more than the products of matrices that it
// cannot do without; and decoding their files less than getting them out of their archives.
#include <benchmark/benchmark.h>

#include "engine/base/global.h"
#include "engine/object/world.h"
#include "foundation/bitmap.h"
#include "gfx/archives/archive.h"
#include "gfx/figure/behaviour.h"
#include "sampleworld/models/person/person.h"

namespace morva {
namespace {

constexpr int kPeople = 350;

const sample::PersonPart& body() {
  static const auto part = sample::makeBody(sample::Gender::Man, sample::outfits({})[0]);
  return part;
}
Figure walker() {
  auto motions = sample::makeMotions(sample::Stance::Unarmed);
  return {.shape = std::make_shared<FigureShape>(FigureShape::read(body().model)),
          .textures = {nullptr},
          .mtra = std::make_shared<MCMtra>(MCMtra::read(motions)),
          .units = Figure::kAvatarUnits};
}
View everything() {
  return {.toView = Matrix4::translation({0, 0, 500}),
          .projection = Matrix4::orthographic(-500, 500, -500, 500, 0, 1000)};
}

void poseFigures(benchmark::State& state) {
  resetGlobals();
  std::vector<MCBehaviour*> people;
  Figure figure = walker();
  for (int i = 0; i < kPeople; ++i) {
    auto object = MCBehaviour::CreateBehaviourObject("walker", figure, nullptr);
    people.push_back(object->find<MCBehaviour>().get());
    people.back()->m_animIndex = 1;
    people.back()->m_animPlayingTime = float(i) * .01f;
  }
  world().start();
  DrawList list;
  for (auto _ : state) {
    world().lateSteps();
    list.begin(everything(), true);
    for (auto* person : people) person->draw(list);
  }
  resetGlobals();
}
BENCHMARK(poseFigures)->Unit(benchmark::kMicrosecond);

void multiplyTheirMatrices(benchmark::State& state) {
  Figure figure = walker();
  auto& bones = figure.shape->bones;
  std::vector<std::vector<Matrix4>> motions(kPeople);
  for (int i = 0; i < kPeople; ++i)
    for (int32 bone = 0; bone < figure.GetBoneNum(); ++bone)
      motions[size_t(i)].push_back(figure.mtra->pose(1, bone, float(i % 24)));
  std::vector<Matrix4> places(kPeople), inFigure(bones.size()), toWorld(bones.size() * kPeople);
  for (auto _ : state)
    for (size_t i = 0; i < kPeople; ++i)
      for (size_t bone = 0; bone < bones.size(); ++bone) {
        auto& [parent, rest, fromRest] = bones[bone];
        Matrix4 moved = rest * motions[i][bone];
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
