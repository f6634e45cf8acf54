// What a canvas costs in each frame.
#include <benchmark/benchmark.h>

#include "engine/base/global.h"
#include "engine/object/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "engine/ui/picture.h"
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

}  // namespace
}  // namespace morva
