// What a canvas costs in each frame.
#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/base/global.h"
#include "engine/object/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "engine/ui/picture.h"
#include "engine/ui/text/fonts.h"
#include "tests/allocations.h"

namespace morva {
namespace {

constexpr int kElements = 500;

struct Screenful {
  Screenful() {
    auto& sheet = SceneObject::create("sheet");
    sheet.add<Canvas>();
    for (int i = 0; i < kElements; ++i) {
      auto& element = SceneObject::create(std::to_string(i), &sheet);
      auto& rect = element.add<UIRect>();
      rect.setAnchors({0, 0}, {0, 0});
      rect.setSizeOffset({120, 40});
      rect.setPosition({float(i % 16) * 118, float(i / 16) * 33});
      auto& label = element.add<Label>();
      label.text = std::to_string(i * 37);
      labels.push_back(&label);
    }
    updateCanvases();
  }
  ~Screenful() { resetGlobals(); }
  std::vector<Label*> labels;
};

/// A menu that waits for a finger: every second element is a button.
void nothingChanges(benchmark::State& state) {
  Screenful screen;
  for (size_t i = 0; i < screen.labels.size(); i += 2) {
    screen.labels[i]->object().add<Picture>();
    screen.labels[i]->object().add<Button>();
  }
  auto frame = [] {
    world().start();
    world().steps();
    world().lateSteps();
    updateCanvases();
  };
  for (int i = 0; i < 3; ++i) frame();
  const size_t before = allocations;
  for (auto _ : state) frame();
  state.counters["allocations"] = double(allocations - before);
}
BENCHMARK(nothingChanges)->Unit(benchmark::kMicrosecond);

/// As the numbers of a fight do.
void textsMoveAndFade(benchmark::State& state) {
  Screenful screen;
  float time = 0;
  for (auto _ : state) {
    time += 0.01f;
    for (auto* label : screen.labels) {
      label->rect().setPosition(label->rect().position() + Vector2{0, std::sin(time)});
      label->color = {1, 0.5f, 0.2f, 0.5f + 0.5f * std::sin(time)};
    }
    updateCanvases();
  }
}
BENCHMARK(textsMoveAndFade)->Unit(benchmark::kMicrosecond);

/// A chat that shows letters in ever new sizes beside them: now and then, older ones have to leave.
/// The longest frame shows what that costs.
void lettersLeave(benchmark::State& state) {
  using Time = std::chrono::steady_clock;
  constexpr uint8 kJapanese = 1;
  constexpr uint32 kFirst = 1000, kLetters = 3000, kLine = 25;
  Screenful screen;
  uint32 count = 0;
  auto frame = [&] {
    for (uint32 i = 0; i < kLine; ++i, ++count)
      fonts().picture(kJapanese, kFirst + count % kLetters, 24 + int(count / kLetters % 24), 0);
    const auto start = Time::now();
    updateCanvases();
    return std::chrono::duration<double, std::milli>(Time::now() - start).count();
  };
  while (atlas().age() == 0) frame();
  double longest = 0;
  for (auto _ : state) longest = std::max(longest, frame());
  state.counters["longest ms"] = longest;
  state.counters["times"] = atlas().age();
}
BENCHMARK(lettersLeave)->Unit(benchmark::kMicrosecond)->Iterations(1000);

}  // namespace
}  // namespace morva
