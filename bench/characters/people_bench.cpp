// 200 people who walk in view: what they cost in a frame, plates and all, beside posing the same
// figures alone; and their plates beside as many plain images that move.
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "characters/vicinage_manager.h"
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/draw/draw_list.h"
#include "engine/files/folder.h"
#include "engine/object/world.h"
#include "engine/settings/settings.h"
#include "engine/ui/picture.h"
#include "foundation/layers.h"
#include "gfx/camera_manager.h"
#include "presentation/overlay/name_plate.h"
#include "presentation/overlay/number_display.h"
#include "sampleworld/contents/archives.h"
#include "tests/allocations.h"

namespace morva {
namespace {

// Measures a crowd in view and its parts. Stage sets up the globals, a camera, the number display
// and the plates over a temporary data folder; Crowd adds 200 people and steps frames until all
// their figures are loaded. letsPeopleWalk runs the whole frame, posesTheSameFigures only animates
// and draws the same models. movesPlates and movesImages need no people, so they use the bare
// Stage and share paintOverlays.
constexpr int32 kPeople = 200;
constexpr int32 kTurn = 60;  // frames that they walk before they go back

// Rows of 20, two apart: person 25 stands at (30, 32) in frames 0 to 59 and at (31, 33) in frames
// 60 to 119.
Vector2 placeOf(int32 i, int32 frame) {
  const float way = frame / kTurn % 2 ? 1.f : 0.f;
  return {float(i % 20) * 2 + 20 + way, float(i / 20) * 2 + 30 + way};
}

struct Stage {
  Stage() {
    resetGlobals();
    std::filesystem::create_directories(folder);
    // Set before anything here asks for data, so that files come from the temporary folder.
    setenv("MORVA_DATA", folder.c_str(), 1);
    clock().stop();
    nameScenesAndLayers();
    auto& cameras = SceneObject::create("cameras").add<CameraManager>();
    cameras.mainCamera = SceneObject::create("camera").add<Camera>();
    cameras.mainCamera->lookAt({-40, 45, 0}, {-40, 0, 40});
    SceneObject::create("numbers").add<NumberDisplay>();
    SceneObject::create("plates").add(*ClassInfo::named("NamePlates"));
  }
  ~Stage() {
    // The globals go first, while the files that they may have open still exist.
    resetGlobals();
    std::filesystem::remove_all(folder);
  }
  // As a member it gets its value before the constructor's body runs, which creates the directory.
  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() / "morva_people_bench";
};

void passTime() {
  clock().pass(.033);
  clock().beginFrame();
}
// Keeps the order of a frame: new components start, late steps place things, and then the canvases
// take up what has changed.
void paintOverlays() {
  world().start();
  world().lateSteps();
  updateCanvases();
}

struct Crowd : Stage {
  Crowd() {
    const sample::Keys keys;
    // Both keys have to be those with which the sample archives were made, or the figures can't be
    // read.
    settings().set("ZIP_PASSWORD", keys.archives);
    settings().set("DATA_KEY", keys.scramble);
    sample::copyArchives(folder);
    near.initialize();
    near.SetDrawPlayerSetting(5);  // without limit,
    near.SetDrawFlag(true);        // however slow it is
    // Creates the people; the loop below walks through the entries that this makes.
    tell(0);
    for (const auto& [uuid, who] : near.getVicinageArray()) {
      auto& avatar = who->getAvatar();
      who->m_name = fmt::format("Walker {}", uuid);
      avatar.m_bodyMbac = avatar.m_bodyBmp = avatar.m_hairMbac = 101;
      avatar.Rebuild();
    }
    const auto isThere = [](const auto& one) { return bool(one.thing->getAvatar().avatarModel); };
    // Figures arrive over several frames. The limit turns a figure that never loads into an error
    // instead of an endless loop.
    for (int frames = 0; !std::ranges::all_of(near.getVicinageArray(), isThere); stepFrame())
      if (++frames > 1000) throw std::runtime_error("not everybody has come");
  }
  void tell(int32 frame) {
    for (int32 i = 0; i < kPeople; ++i) {
      const auto at = placeOf(i, frame);
      // Positions travel as 16 bits with 8 of them for the fraction: x = 30 is sent as 7680. The
      // largest here, 59, gives 15104, far below the limit of 65535.
      near.setVicinageData({.uuid = i + 1},
                           {.uuid = i + 1, .x = uint16(at.x * 256), .z = uint16(at.y * 256)}, -1);
    }
  }
  void draw() {
    list.begin(CameraManager::Instance()->mainCamera->view(), true);
    for (const auto& [uuid, who] : near.getVicinageArray())
      who->getAvatar().avatarModel->draw(list);
  }
  // Base first, then members, then the body: this is created after Stage has reset the globals and
  // before Crowd's constructor uses it.
  VicinageManager& near = SceneObject::create("near").add<VicinageManager>();
  DrawList list;
};

void posesTheSameFigures(benchmark::State& state) {
  Crowd crowd;
  for (auto _ : state) {
    passTime();
    for (const auto& [uuid, who] : crowd.near.getVicinageArray()) {
      auto& model = *who->getAvatar().avatarModel;
      // Sets the walk by hand and moves its time by the same 33 ms as the clock, without the
      // manager's update.
      model.m_animIndex = action::WALK;
      model.m_animPlayingTime += .033f;
      model.update();
    }
    crowd.draw();
  }
}
BENCHMARK(posesTheSameFigures)->Unit(benchmark::kMicrosecond);

void letsPeopleWalk(benchmark::State& state) {
  Crowd crowd;
  int32 frame = 0;
  const auto run = [&] {
    passTime();
    // A new place is told only once in 60 frames; between these, update() has to move the people
    // by itself.
    if (frame % kTurn == 0) crowd.tell(frame);
    ++frame;
    crowd.near.update();
    crowd.draw();
    paintOverlays();
  };
  while (frame < 2 * kTurn) run();  // until everything has the memory that it ever needs
  // Taken after two full turns of warm-up, so the counter shows only what a settled crowd still
  // allocates, summed over all passes.
  const size_t before = allocations;
  for (auto _ : state) run();
  state.counters["allocations"] = double(allocations - before);
  // People out of view could cost less, so a run that ends with anyone hidden is reported as an
  // error rather than as a good time.
  for (const auto& [uuid, who] : crowd.near.getVicinageArray())
    if (!who->GetVisible()) return state.SkipWithError("somebody isn't in view");
}
BENCHMARK(letsPeopleWalk)->Unit(benchmark::kMicrosecond);

void movesImages(benchmark::State& state) {
  const Stage stage;
  auto& sheet = SceneObject::create("sheet");
  sheet.add<Canvas>();
  std::vector<Picture*> images;
  for (int32 i = 0; i < kPeople; ++i) {
    images.push_back(&SceneObject::create("image", &sheet).add<Picture>());
    images.back()->rect().setAnchors({0, 0}, {0, 0});
    images.back()->rect().setSize({130, 30});
  }
  float time = 0;
  for (auto _ : state) {
    passTime();
    // Each pass shifts all images by 3, so none can keep its place; fmod brings them back at 1900.
    time += 3;
    for (size_t i = 0; i < images.size(); ++i)
      images[i]->rect().setPosition({std::fmod(float(i) * 7 + time, 1900.f), float(i)});
    paintOverlays();
  }
}
BENCHMARK(movesImages)->Unit(benchmark::kMicrosecond);

void movesPlates(benchmark::State& state) {
  const Stage stage;
  std::vector<std::string> names;
  for (int32 i = 0; i < kPeople; ++i) names.push_back(fmt::format("Walker {}", i));
  std::vector<NamePlate> plates(kPeople);
  float time = 0;
  const auto run = [&] {
    passTime();
    // Plates creep by 0.01 in a pass and jump back after a way of 2, so their places have to be
    // worked out anew each time.
    time += .01f;
    for (int32 i = 0; i < kPeople; ++i) {
      const auto at = placeOf(i, 0);
      plates[size_t(i)].SetDrawParameter({at.x + std::fmod(time, 2.f), 3, at.y},
                                         {.name = names[size_t(i)], .hp = 200});
    }
    paintOverlays();
  };
  // A few passes first, so that memory taken only once stays out of the counter.
  for (int i = 0; i < 10; ++i) run();
  const size_t before = allocations;
  for (auto _ : state) run();
  state.counters["allocations"] = double(allocations - before);
}
BENCHMARK(movesPlates)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace morva
