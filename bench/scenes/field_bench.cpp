// The field without a screen: what its loop does in a frame among 350 others, beside posing as many
// figures; and what it takes to enter it, beside the change of area alone.
#include <benchmark/benchmark.h>

#include <thread>

#include "bench/gfx/people.h"
#include "bridge/avatar_catalog.h"
#include "bridge/log_in.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/app/frame.h"
#include "foundation/scene_controller.h"
#include "scenes/enter_at_once.h"
#include "scenes/game/frame.h"
#include "scenes/select/enter_world.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/position.h"
#include "tests/allocations.h"
#include "tests/scenes/somebody.h"
#include "ui/ui_fade_screen_manager.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

BENCHMARK(poseFigures)->Unit(benchmark::kMicrosecond);

/// Somebody who plays, in a data folder of their own.
struct InField {
  struct Folder {
    Folder() {
      resetGlobals();
      std::filesystem::remove_all(path);
      std::filesystem::create_directories(path);
      setenv("MORVA_DATA", path.c_str(), 1);
      sample::copyArchives(path);
    }
    ~Folder() {
      resetGlobals();
      std::filesystem::remove_all(path);
    }
    const std::filesystem::path path = std::filesystem::temp_directory_path() / "morva_field_bench";
  } folder;
  Somebody somebody;

  InField() { Somebody::result(enterAtOnce("Mira")); }
};

/// As the server tells of them: they stand in rows around the player.
void meetPeople(int count) {
  const Vector3 place = Player::Instance()->m_position;
  auto& near = customer().part<Neighbours>();
  for (int i = 0; i < count; ++i) {
    const auto at = PacketPosition::at(place.x + float(i % 20) - 10, place.z + float(i / 20) - 10);
    const int32 uuid = 900000 + i;
    near.SetPosition({uuid, at.x, at.z, 100, 100, 0, 0});
    auto figure = *customer().part<MorvaAvatar>().figure;
    figure.uuid = uuid;
    figure.name = "Walker";
    near.SetVicinageFigure(figure);
  }
}

void hearOfAll() {
  for (auto& [uuid, who] : customer().part<Neighbours>().all) who.silence = 0;
}

void loopAmongPeople(benchmark::State& state) {
  constexpr int kFrames = 60;  // two seconds: all that comes round has had its turn
  const InField field;
  meetPeople(kPeople);
  for (int i = 0; i < 2 * kPeople; ++i) {  // each is composed in a frame of its own
    hearOfAll();
    Somebody::frames(1);
  }
  if (VicinageManager::Instance()->getVicinageArray().size() < size_t(kPeople))
    state.SkipWithError("not everybody has come");
  allocations = 0;
  for (auto _ : state) {
    hearOfAll();
    for (int i = 0; i < kFrames; ++i) passFrame();
  }
  const auto frames = double(state.iterations()) * kFrames;
  state.counters["us a frame"] =
      benchmark::Counter(frames / 1e6, benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
  state.counters["allocations a frame"] = double(allocations) / frames;
}
BENCHMARK(loopAmongPeople)->Unit(benchmark::kMicrosecond);

/// At the pace of the workers. Gives the longest frame, in ms.
template <class Condition>
double play(Condition isOver) {
  double longest = 0;
  while (!isOver()) {
    const auto begin = std::chrono::steady_clock::now();
    clock().pass(1. / 30);
    runFrame();
    const std::chrono::duration<double, std::milli> frame =
        std::chrono::steady_clock::now() - begin;
    longest = std::max(longest, frame.count());
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
  return longest;
}

void changesTheArea(benchmark::State& state) {
  const InField field;
  auto area = AreaManager::Instance();
  for (auto _ : state) {
    state.PauseTiming();
    area->look.ClearMap();
    Somebody::frames(3);
    state.ResumeTiming();
    const auto change = area->MapChangeAsync(200);
    play([&] { return change.done(); });
  }
}
BENCHMARK(changesTheArea)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

/// From the start button on, as whoever was there before.
void entersTheField(benchmark::State& state) {
  const InField field;
  const ServerAddress world{"127.0.0.1", field.somebody.world.willow.port()};
  double longest = 0;
  for (auto _ : state) {
    state.PauseTiming();
    Somebody::result(NativeConnection::LogInAsync({.server = world}));
    Somebody::result(NativeConnection::AvatarsAreToldAsync());
    const int32 who = customer().part<AccountAvatars>().uuids.at(0);
    state.ResumeTiming();
    ChangeSceneWithFade([who] { return enterWorld(who); });
    longest = std::max(longest, play([] {
                         const auto player = Player::Instance();
                         return player && player->isLoginGame;
                       }));
  }
  state.counters["longest frame, ms"] = longest;
}
BENCHMARK(entersTheField)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

}  // namespace
}  // namespace morva
