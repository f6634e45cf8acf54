// The field without a screen: what its loop does in a frame among 350 others, beside posing as many
// figures; what the HUD does in one, beside a bare loop that maps the same places into one buffer;
// and what it takes to enter the field, beside the change of area alone.
#include <benchmark/benchmark.h>

#include <thread>

#include "battle/buff.h"
#include "battle/monster_manager.h"
#include "bench/gfx/people.h"
#include "bench/hud/places.h"
#include "bench/scenes/in_field.h"
#include "bridge/log_in.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/app/application.h"
#include "engine/app/frame.h"
#include "engine/ui/canvas.h"
#include "foundation/scene_controller.h"
#include "hud/header_game_main.h"
#include "hud/menu_game_main.h"
#include "hud/mini_map_display.h"
#include "net/client_socket.h"
#include "net/requests/avatar.h"
#include "scenes/game/frame.h"
#include "scenes/game/touch.h"
#include "scenes/select/enter_world.h"
#include "skills/rules/buffs.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/monster.h"
#include "state/party.h"
#include "state/position.h"
#include "tests/allocations.h"
#include "ui/ui_fade_screen_manager.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

// Measures whole frames of the field, its touch test and its HUD in a crowd, and the way into the
// field. The crowd benches put somebody in the field through InField; gather() then writes
// neighbours and monsters straight into the customer's state and runs frames until the managers
// should have them all. Hud picks the HUD's components out of the scene, so that they can be
// stepped and painted without the rest of a frame. The benches of the way in drive whole frames
// through play() until their goal is reached.
constexpr int kMonsters = 150, kPlayers = kPeople - kMonsters;
constexpr int32 kFirstPlayer = 900000, kFirstMonster = 910000;

BENCHMARK(poseFigures)->Unit(benchmark::kMicrosecond);

/// They stand in rows around the player.
PacketPosition placeOf(int number) {
  const Vector3 player = Player::Instance()->m_position;
  // Rows of twenty, one unit apart: number 45 is 45 % 20 = 5 along and in row 45 / 20 = 2, which
  // puts it at x - 5 and z - 8 from the player.
  return PacketPosition::at(player.x + float(number % 20) - 10, player.z + float(number / 20) - 10);
}

/// As the server tells of them.
void meetAll() {
  auto& near = customer().part<Neighbours>();
  for (int i = 0; i < kPlayers; ++i) {
    const auto at = placeOf(i);
    const int32 uuid = kFirstPlayer + i;
    near.SetPosition({.uuid = uuid, .x = at.x, .z = at.z, .hp = 100, .mp = 100});
    // A copy of the player's own figure, so it brings along whatever a figure needs to be
    // composed; only number and name are changed.
    auto figure = *customer().part<MorvaAvatar>().figure;
    figure.uuid = uuid;
    figure.name = "Walker";
    near.SetVicinageFigure(figure);
  }
  constexpr int32 kMushroom = 26001;
  for (int i = 0; i < kMonsters; ++i)
    customer().part<NativeMonsterManager>().MonsterAdd(
        {kFirstMonster + i, kMushroom, 0, placeOf(kPlayers + i)});
  customer().raise(CHANGE_FLAG::MONSTER);
}

void hearOfAll() {
  // The neighbours were written into the state by hand, so their silence is put back to zero by
  // hand too.
  for (auto& [uuid, who] : customer().part<Neighbours>().all) who.silence = 0;
}

/// They come into view. False when not everybody does.
bool gather() {
  meetAll();
  // Twice as many frames as players leaves room for frames in which nobody is composed. The counts
  // are compared afterwards, so a crowd that came only in part can't pass for a full one.
  for (int i = 0; i < 2 * kPlayers; ++i) {  // each is composed in a frame of its own
    hearOfAll();
    Somebody::frames(1);
  }
  return VicinageManager::Instance()->getVicinageArray().size() >= size_t(kPlayers) &&
         MonsterManager::Instance()->getMonstarList().size() >= size_t(kMonsters);
}

void loopAmongOthers(benchmark::State& state) {
  const InField field;
  if (!gather()) state.SkipWithError("not everybody has come");
  size_t allocated = 0;
  for (auto _ : state) {
    hearOfAll();
    clock().pass(1. / 30);
    clock().beginFrame();
    const size_t before = allocations;
    // CPU time of this thread, so waiting isn't counted, nor what other threads do. Resetting the
    // silence, moving the clock and flushing the socket lie outside the measured stretch.
    const double begin = worked();
    passFrame();
    state.SetIterationTime(worked() - begin);
    allocated += allocations - before;
    clientSocket().Tcp().flush();
  }
  state.counters["allocations"] = double(allocated);
}
BENCHMARK(loopAmongOthers)->Unit(benchmark::kMicrosecond)->UseManualTime();

/// Whom does a finger mean among as many? It may take a part of a frame.
void touchAmongOthers(benchmark::State& state) {
  const InField field;
  if (!gather()) state.SkipWithError("not everybody has come");
  for (auto _ : state) benchmark::DoNotOptimize(sightAt(application().screenSize() * .5f));
}
BENCHMARK(touchAmongOthers)->Unit(benchmark::kMicrosecond);

// ---- The HUD

/// With fifteen buffs, a party of five, and everybody on the map.
class Hud {
 public:
  Hud() {
    MiniMapDisplay::Instance()->OnSelectDetailedInformationButton(true);
    auto& buffs = SkillManager::Keeper::Instance()->buffList;
    // Categories 3 to 17 make fifteen buffs, the number that ShowBuffViewNum is set to.
    for (int32 category = 3; category < 18; ++category)
      buffs.push_back(std::make_shared<Buff>(category, 7019, 1, 50 * 1000));
    options().ShowBuffViewNum = 15;
    auto& party = customer().part<Party>();
    party.add({.playeruuid = customer().loginAvatarUuid});
    // These are the first four numbers from meetAll(), so the members also stand in the field;
    // gather() has to come before a Hud is made.
    for (int32 i = 0; i < 4; ++i) party.add({.playeruuid = kFirstPlayer + i, .name = "Walker"});
    // Frames in which the HUD can build what buffs and party need, before take() gathers pointers;
    // components made later are not in the lists.
    Somebody::frames(3);
    take(HeaderGameMain::Instance()->object());
    take(findAny<MenuGameMain>()->object());
  }
  void step() const {
    // running() is asked at each call, not when the lists are made, so a component that is
    // switched off later is passed over. All steps come before the first late step.
    for (auto* component : _steps)
      if (component->running()) component->onStep();
    for (auto* component : _lateSteps)
      if (component->running()) component->onLateStep();
  }
  void paint() const {
    for (auto* sheet : _sheets)
      if (sheet->running()) sheet->update();
  }

 private:
  void take(const SceneObject& object) {
    for (const auto& component : object.allBelow<Component>(true)) {
      const auto hooks = component->type().hooks;
      if (hooks & kHasStep) _steps.push_back(component.get());
      if (hooks & kHasLateStep) _lateSteps.push_back(component.get());
    }
    for (const auto& sheet : object.allBelow<Canvas>(true))
      if (!sheet->isPart()) _sheets.push_back(sheet.get());
  }
  std::vector<Component*> _steps, _lateSteps;
  std::vector<Canvas*> _sheets;
};

/// One frame in twenty is dearer. In microseconds.
double dearest(std::vector<float> seconds) {
  // With 100 times the place is 95: nth_element puts there what a full sort would, without sorting
  // the rest. It reorders the list, hence the parameter by value.
  const auto place = seconds.begin() + ptrdiff_t(seconds.size() * 19 / 20);
  std::ranges::nth_element(seconds, place);
  return double(*place) * 1e6;
}

void hudAmongOthers(benchmark::State& state, bool isPainted, bool doAllWalk) {
  const InField field;
  if (!gather()) state.SkipWithError("not everybody has come");
  const Hud hud;
  hud.step(), hud.paint();  // what is new is made
  size_t allocated = 0;
  std::vector<float> times;
  for (int frame = 0; auto _ : state) {
    clock().pass(1. / 30);
    clock().beginFrame();
    if (doAllWalk) {
      // Back and forth by one: the first frame takes -1, the next +1, so nobody drifts away
      // however many iterations run.
      const float step = frame++ % 2 ? 1 : -1;
      for (auto& [uuid, who] : VicinageManager::Instance()->getVicinageArray())
        who->m_position.x = who->m_movePoint.x += step;
      for (auto& [uuid, who] : MonsterManager::Instance()->getMonstarList())
        who->m_position.x += step;
      // No whole frame runs here, just the HUD's own components, so the managers are called by
      // hand to deal with the new places, outside the measured time.
      VicinageManager::Instance()->update();
      MonsterManager::Instance()->move();
    }
    const size_t before = allocations;
    const auto begin = std::chrono::steady_clock::now();
    hud.step();
    if (isPainted) hud.paint();
    const std::chrono::duration<double> time = std::chrono::steady_clock::now() - begin;
    state.SetIterationTime(time.count());
    allocated += allocations - before;
    times.push_back(float(time.count()));
  }
  state.counters["allocations"] = double(allocated);
  state.counters["dearest frame, us"] = dearest(std::move(times));
}
// The second bench less the first is the price of painting; the third less the second is what a
// moving crowd adds.
BENCHMARK_CAPTURE(hudAmongOthers, steps, false, false)
    ->Unit(benchmark::kMicrosecond)
    ->UseManualTime();
BENCHMARK_CAPTURE(hudAmongOthers, stepsAndSheets, true, false)
    ->Unit(benchmark::kMicrosecond)
    ->UseManualTime();
BENCHMARK_CAPTURE(hudAmongOthers, andAllWalk, true, true)
    ->Unit(benchmark::kMicrosecond)
    ->UseManualTime();

BENCHMARK(mapPlaces)->Unit(benchmark::kMicrosecond);

// ---- Into the field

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
    // Cleared while the timer is paused, so each iteration loads the area anew instead of finding
    // it in place.
    area->look.ClearMap();
    Somebody::frames(3);
    state.ResumeTiming();
    const auto change = area->MapChangeAsync(200);
    play([&] { return change.done(); });
  }
}
// CPU time is taken for the whole process, so that what other threads do for the loading counts as
// well.
BENCHMARK(changesTheArea)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->Iterations(5);

/// From the start button on, as whoever was there before.
void entersTheField(benchmark::State& state) {
  const InField field;
  const ServerAddress world{"127.0.0.1", field.somebody.world.willow.port()};
  double longest = 0;
  for (auto _ : state) {
    state.PauseTiming();
    // Login and the change to the character list are made while the timer is paused, so what is
    // measured begins with the fade into the world.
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
