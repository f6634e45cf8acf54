// 10,000 components that step each frame, against a plain loop of virtual calls over as many
// objects.
#include <benchmark/benchmark.h>

#include "engine/base/global.h"
#include "engine/object/world.h"

namespace morva {
namespace {

constexpr int kObjects = 10'000;

class Spinner : public Component {
 public:
  float angle = 0;

 protected:
  void onStep() override { angle += 0.1f; }
  MEMBERS(Spinner, Component, angle)
};

struct Plain {
  virtual ~Plain() = default;
  virtual void step() = 0;
};
struct PlainSpinner : Plain {
  // As far apart in memory as the components, so that only the loops differ.
  char rest[sizeof(Spinner) - sizeof(Plain) - sizeof(float)];
  float angle = 0;
  void step() override { angle += 0.1f; }
};

void stepComponents(benchmark::State& state) {
  resetGlobals();
  for (int i = 0; i < kObjects; ++i) SceneObject::create("spinner").add<Spinner>();
  world().start();
  for (auto _ : state) world().steps();
  resetGlobals();
}
BENCHMARK(stepComponents);

void plainVirtualCalls(benchmark::State& state) {
  std::vector<std::shared_ptr<Plain>> owners;
  std::vector<Plain*> objects;
  for (int i = 0; i < kObjects; ++i) {
    SceneObject other("as much memory between them");
    benchmark::DoNotOptimize(other);
    owners.push_back(std::make_shared<PlainSpinner>());
    objects.push_back(owners.back().get());
  }
  for (auto _ : state)
    for (auto* object : objects) object->step();
}
BENCHMARK(plainVirtualCalls);

}  // namespace
}  // namespace morva
