// The field without a screen: what its loop does in a frame among 350 others, beside posing as many
// figures; and what it takes to enter it, beside the change of area alone.
#include <benchmark/benchmark.h>

#include <ctime>
#include <thread>

#include "battle/monster_manager.h"
#include "bench/gfx/people.h"
#include "bridge/log_in.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/app/frame.h"
#include "foundation/scene_controller.h"
#include "net/client_socket.h"
#include "net/requests/avatar.h"
#include "scenes/enter_at_once.h"
#include "scenes/game/frame.h"
#include "scenes/select/enter_world.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/monster.h"
#include "state/position.h"
#include "tests/allocations.h"
#include "tests/scenes/somebody.h"
#include "ui/ui_fade_screen_manager.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

constexpr int kMonsters = 150, kPlayers = kPeople - kMonsters;

BENCHMARK(poseFigures)->Unit(benchmark::kMicrosecond);

/// Seconds that this thread has worked.
double worked() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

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

/// They stand in rows around the player.
PacketPosition placeOf(int number) {
  const Vector3 player = Player::Instance()->m_position;
  return PacketPosition::at(player.x + float(number % 20) - 10, player.z + float(number / 20) - 10);
}

/// As the server tells of them.
void meetAll() {
  auto& near = customer().part<Neighbours>();
  for (int i = 0; i < kPlayers; ++i) {
    const auto at = placeOf(i);
    const int32 uuid = 900000 + i;
    near.SetPosition({.uuid = uuid, .x = at.x, .z = at.z, .hp = 100, .mp = 100});
    auto figure = *customer().part<MorvaAvatar>().figure;
    figure.uuid = uuid;
    figure.name = "Walker";
    near.SetVicinageFigure(figure);
  }
  constexpr int32 kMushroom = 26001;
  for (int i = 0; i < kMonsters; ++i)
    customer().part<NativeMonsterManager>().MonsterAdd(
        {910000 + i, kMushroom, 0, placeOf(kPlayers + i)});
  customer().raise(CHANGE_FLAG::MONSTER);
}

void hearOfAll() {
  for (auto& [uuid, who] : customer().part<Neighbours>().all) who.silence = 0;
}

void loopAmongOthers(benchmark::State& state) {
  const InField field;
  meetAll();
  for (int i = 0; i < 2 * kPlayers; ++i) {  // each is composed in a frame of its own
    hearOfAll();
    Somebody::frames(1);
  }
  if (VicinageManager::Instance()->getVicinageArray().size() < size_t(kPlayers) ||
      MonsterManager::Instance()->getMonstarList().size() < size_t(kMonsters))
    state.SkipWithError("not everybody has come");
  size_t allocated = 0;
  for (auto _ : state) {
    hearOfAll();
    clock().pass(1. / 30);
    clock().beginFrame();
    const size_t before = allocations;
    const double begin = worked();
    passFrame();
    state.SetIterationTime(worked() - begin);
    allocated += allocations - before;
    clientSocket().Tcp().flush();
  }
  state.counters["allocations"] = double(allocated);
}
BENCHMARK(loopAmongOthers)->Unit(benchmark::kMicrosecond)->UseManualTime();

/// At the pace of the workers. Gives the longest frame's work, in ms.
template <class Condition>
double play(Condition isOver) {
  double longest = 0;
  while (!isOver()) {
    const double begin = worked();
    clock().pass(1. / 30);
    runFrame();
    longest = std::max(longest, (worked() - begin) * 1000);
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
BENCHMARK(changesTheArea)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->Iterations(5);

/// From the start button on, as whoever was there before.
void entersTheField(benchmark::State& state) {
  const InField field;
  const ServerAddress world{"127.0.0.1", field.somebody.world.willow.port()};
  double longest = 0;
  for (auto _ : state) {
    state.PauseTiming();
    Somebody::result(NativeConnection::LogInAsync({.server = world}));
    Somebody::result(SceneController::Instance()->ChangeSceneAsync(eScene::CharacterSelect, {}));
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
BENCHMARK(entersTheField)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->Iterations(5);

}  // namespace
}  // namespace morva
