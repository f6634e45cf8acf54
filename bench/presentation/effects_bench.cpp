// What a fight of hundreds costs: effects against posing their figures alone, and rising numbers
// against plain images that move.
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/draw/draw_list.h"
#include "engine/files/folder.h"
#include "engine/object/world.h"
#include "engine/settings/settings.h"
#include "engine/ui/picture.h"
#include "gfx/camera_manager.h"
#include "gfx/model_cache.h"
#include "presentation/effects/effect_manager.h"
#include "presentation/overlay/number_display.h"
#include "sampleworld/models/archive.h"
#include "sampleworld/models/effects/effects.h"
#include "tests/allocations.h"

namespace morva {
namespace {

// Compares three hundred short-lived effects with three hundred posed figures, and a hundred
// rising numbers with five hundred moving images. Each benchmark first makes a Fight, which resets
// the globals, stops the clock and writes an archive of models. It then fills its scene and
// repeats frame(), followed by draw() for models or updateCanvases() for canvases. The stopped
// clock moves by what frame() passes to it, so game time doesn't depend on the speed of the
// machine.
constexpr int kEffects = 300, kFiles = 20, kDigits = 500;

void frame(double seconds = .033) {
  clock().pass(seconds);
  clock().beginFrame();
  world().start();
  world().steps();
  world().lateSteps();
}

struct Fight {
  Fight() {
    resetGlobals();
    clock().stop();
    settings().set("ZIP_PASSWORD", "key");
    const auto burst = sample::effectFiles().at("effect_2000.d4d");
    sample::Entries files;
    // Twenty names for the same bytes, so the effects come from different files but weigh the
    // same.
    for (int i = 0; i < kFiles; ++i) files[fmt::format("effect_{}.d4d", 17000 + i)] = burst;
    sample::writeArchive(dataFolder().root() / "effect.zip", files, "key");
  }
  ~Fight() { resetGlobals(); }
};
// The translation moves z = 0 to 500, the middle of the depth range from 0 to 1000, so what lies
// between -500 and 500 on each axis is in view.
View everything() {
  return {.toView = Matrix4::translation({0, 0, 500}),
          .projection = Matrix4::orthographic(-500, 500, -500, 500, 0, 1000)};
}
void draw(DrawList& list) {
  list.begin(everything(), true);
  // Static, so that its memory is kept from frame to frame and the list doesn't add an allocation
  // to every measured draw.
  std::vector<Component*> static drawables;
  drawables.clear();
  world().collect(Drawable::classInfo(), false, size_t(-1), drawables);
  for (auto* drawable : drawables) static_cast<Drawable*>(drawable)->draw(list);
}

void poseTheSameFigures(benchmark::State& state) {
  Fight fight;
  for (int i = 0; i < kEffects; ++i) {
    auto model = NativeGraphics::LoadD4DObjectFromZip(
        "effect.zip", fmt::format("effect_{}.d4d", 17000 + i % kFiles), nullptr);
    model->find<MCBehaviour>()->m_animPlayingTime = float(i) * .01f;
  }
  DrawList list;
  for (auto _ : state) frame(), draw(list);
}
BENCHMARK(poseTheSameFigures)->Unit(benchmark::kMicrosecond);

void effectsStartTravelAndEnd(benchmark::State& state) {
  Fight fight;
  auto& manager = SceneObject::create("effects").add<EffectManager>();
  int32 next = 0;
  DrawList list;
  auto run = [&] {
    while (manager.count() < kEffects) {
      const auto at = float(next % 40);
      // Members are initialised in the order written, so next has already gone up when life is
      // reckoned: the first effect gets file 17000 and a life of 300 + 37 = 337. Lives lie between
      // 300 and 899, which spreads the ends over many frames.
      manager.AddEffect({.id = 17000 + next++ % kFiles,
                         .from = Vector3{at, 0, 0},
                         .to = Vector3{0, 0, at},
                         .place = EFFECT_USER_TO_TARGET,
                         .turn = EFFECT_TO_TARGET,
                         .life = float(300 + next * 37 % 600)});
    }
    frame(), draw(list);
  };
  for (int i = 0; i < 2000; ++i) run();  // until each file has all models that it ever needs
  const size_t before = allocations;
  for (auto _ : state) run();
  // A sum over all iterations, not a mean, so even a single allocation shows.
  state.counters["allocations"] = double(allocations - before);
}
BENCHMARK(effectsStartTravelAndEnd)->Unit(benchmark::kMicrosecond);

void moveImages(benchmark::State& state) {
  Fight fight;
  auto& sheet = SceneObject::create("sheet");
  sheet.add<Canvas>();
  std::vector<Picture*> images;
  for (int i = 0; i < kDigits; ++i) {
    images.push_back(&SceneObject::create("image", &sheet).add<Picture>());
    images.back()->rect().setAnchors({0, 0}, {0, 0});
    images.back()->rect().setSize({30, 60});
  }
  float time = 0;
  for (auto _ : state) {
    time += 3;
    for (size_t i = 0; i < images.size(); ++i)
      images[i]->rect().setPosition({std::fmod(float(i) * 7 + time, 1900.f), float(i)});
    frame();
    updateCanvases();
  }
}
BENCHMARK(moveImages)->Unit(benchmark::kMicrosecond);

void digitsInFlight(benchmark::State& state) {
  Fight fight;
  auto& cameras = SceneObject::create("cameras").add<CameraManager>();
  cameras.mainCamera = SceneObject::create("camera").add<Camera>();
  auto& numbers = SceneObject::create("numbers").add<NumberDisplay>();
  numbers.SetDrawFlag(DRAWRANGE_Other);
  constexpr int kEach = 5;
  int32 next = 0;
  auto run = [&] {
    // A hundred numbers of five digits each make kDigits. Counting up from 10'000 keeps them at
    // five digits for the first 90'000.
    while (int(numbers.count()) < kDigits / kEach)
      numbers.add({.at = {float(next % 20) - 10, 0, 20}, .number = 10'000 + next++, .delay = -650});
    frame();
    updateCanvases();
  };
  for (int i = 0; i < 200; ++i) run();
  if (!ToScreen({0, 0, 20})) state.SkipWithError("the camera looks elsewhere");
  const size_t before = allocations;
  for (auto _ : state) run();
  state.counters["allocations"] = double(allocations - before);
}
BENCHMARK(digitsInFlight)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace morva
