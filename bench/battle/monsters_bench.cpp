// A field full of monsters: a frame of all of them beside a plain loop that walks and projects the
// same points, what the server tells beside finding whom it is about, and a monster from the pool
// beside reading its model.
#include <benchmark/benchmark.h>

#include <unordered_map>

#include "battle/monster_manager.h"
#include "battle/monster_news.h"
#include "characters/vicinage_manager.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "foundation/layers.h"
#include "gfx/archives/archive.h"
#include "gfx/camera_manager.h"
#include "gfx/figure/container.h"
#include "net/packets/area.h"
#include "presentation/effects/effect_manager.h"
#include "sampleworld/models/archive.h"
#include "sampleworld/models/monsters/monsters.h"
#include "state/customer.h"
#include "state/master/db_access.h"
#include "state/monster.h"
#include "tests/allocations.h"
#include "tests/net/received.h"

namespace morva {
namespace {

// Sets the cost of the monster manager beside the least work that gives a like result, in three
// pairs. Wild builds a world for each benchmark: database, archive, camera and managers, then the
// packet that enters the area; fill sends an appear packet for each monster and hands the records
// over to the manager. The frame benchmark and its plain loop share startOf, goalOf and passTime,
// so both walk the same ways in the same time. The other pairs set events beside map lookups, and
// standing a monster beside reading its model file.
constexpr int32 kMonsters = 300, kEvents = 1000;
constexpr const char *kKey = "key", *kArchive = "normal/field_200.zip";

// Rows of 20, three apart: monster 45 is in column 5 of row 2 and starts at (35, 26). The 300 of
// them fill 15 rows, x from 20 to 77 and y from 20 to 62.
Vector2 startOf(int32 i) { return {float(i % 20) * 3 + 20, float(i / 20) * 3 + 20}; }

/// They walk up and down: each way takes so many frames.
constexpr int kTurn = 60;
// In frames 0 to 59 the goal is (2, 1) away from the start, in frames 60 to 119 it is the start
// again.
Vector2 goalOf(int32 i, int frame) {
  return startOf(i) + (frame / kTurn % 2 ? Vector2{} : Vector2{2, 1});
}

struct Wild {
  Wild() {
    // Clears what an earlier benchmark left, since all of them run in one process and share the
    // globals.
    resetGlobals();
    clock().stop();
    nameScenesAndLayers();
    settings().set("ZIP_PASSWORD", kKey);
    sample::writeArchive(dataFolder().root() / kArchive, sample::monsterFiles(), kKey);
    DBAccess::Instance().OpenDB();
    DBAccess::Instance().ExecSQL(asBytes(std::string_view(
        "CREATE TABLE Monster (AreaID,MonsterID,Name,Model,Level,MaxHP,Experience,Defence,MDefence,"
        "bStr,bAgi,bVit,bInt,bDex,bLuk,Element,Size,MoveSpeed,Saliency);\n"
        "INSERT INTO Monster (AreaID,MonsterID,Name,Model,Level,MaxHP,Size) "
        "VALUES (260,1,'Mushroom',1,4,1000,2);\n")));
    auto& cameras = SceneObject::create("cameras").add<CameraManager>();
    cameras.mainCamera = SceneObject::create("camera").add<Camera>();
    // The field's x is negated in the world, as the plain loop below does by hand, so x = -50
    // faces the middle of the columns.
    cameras.mainCamera->lookAt({-50, 60, 0}, {-50, 0, 45});
    SceneObject::create("effects").add<EffectManager>();
    SceneObject::create("near").add<VicinageManager>();
    SceneObject::create("monsters").add<MonsterManager>();
    // Comes last, when the table has its row for area 260 and the managers exist.
    received(PI_ChangeArea, ChangeAreaPacketRes{.nextarea = 260});
  }
  ~Wild() { resetGlobals(); }

  void fill() {
    for (int32 i = 0; i < kMonsters; ++i) {
      const auto at = startOf(i);
      // Uuids start at 1, so uuid - 1 gives back the index that startOf and goalOf take.
      received(PI_MonsterAppear, MonsterPacket{i + 1, 26001, 0, PacketPosition::at(at.x, at.y)});
    }
    NativeConnection::getMonsterDataFromNative();
  }
  MonsterManager& all() { return *MonsterManager::Instance(); }
};

void passTime() {
  clock().pass(.033);
  clock().beginFrame();
}

// ---- A frame

void movesAndCullsMonsters(benchmark::State& state) {
  Wild wild;
  wild.fill();
  // The lambda is mutable because it keeps its own frame count, which runs on from the warm-up
  // into the measured passes.
  auto pass = [&, frame = 0]() mutable {
    passTime();
    if (frame % kTurn == 0)
      for (const auto& [uuid, monster] : wild.all().getMonstarList())
        monster->walkTo(goalOf(uuid - 1, frame), kTurn * 34);
    ++frame;
    wild.all().move();
    wild.all().updateMonsterPos();
    wild.all().updateVisibility();
  };
  for (int frame = 0; frame < 2 * kTurn; ++frame) pass();  // until all have been seen
  // Only what pass() allocates is counted, not what the benchmark library does between passes. The
  // counter is a sum over the whole run, not a mean.
  size_t allocated = 0;
  for (auto _ : state) {
    const size_t before = allocations;
    pass();
    allocated += allocations - before;
  }
  state.counters["allocations"] = double(allocated);
}
BENCHMARK(movesAndCullsMonsters)->Unit(benchmark::kMicrosecond);

void walksAndProjectsTheSamePoints(benchmark::State& state) {
  Wild wild;
  struct Point {
    Vector3 at;
    Vector2 goal;
    float timeLeft;
    bool isSeen;
  };
  std::vector<Point> points;
  for (int32 i = 0; i < kMonsters; ++i) {
    const auto at = startOf(i);
    points.push_back({{at.x, 0, at.y}, at, 0, false});
  }
  auto& camera = *CameraManager::Instance()->mainCamera;
  // The frame count lives beside the loop because new goals are due only once in 60 passes.
  for (int frame = 0; auto _ : state) {
    passTime();
    if (frame % kTurn == 0)
      for (int32 i = 0; i < kMonsters; ++i)
        points[size_t(i)].goal = goalOf(i, frame), points[size_t(i)].timeLeft = kTurn * 34;
    ++frame;
    const float time = clock().frameSeconds() * 1000;
    const View view = camera.view();
    for (auto& [at, goal, left, isSeen] : points) {
      const Vector2 way = goal - Vector2{at.x, at.z};
      // Covers the share of the way that this frame has of the time left. A turn grants 60 * 34 =
      // 2040 ms but lasts 60 * 33 = 1980 ms, so 60 ms and a bit of the way remain when the goal
      // changes, and neither division meets a zero.
      const float distance = length(way), step = std::min(time / left * distance, distance);
      left -= time;
      at.x += way.x / distance * step, at.z += way.y / distance * step;
      const Vector3 inView = view.toView.point({-at.x, at.y, at.z});
      const Vector3 seen = view.projection.point(inView);
      // A point behind the camera can still project into the square from -1 to 1, so its depth is
      // tested too.
      isSeen = inView.z >= 0 && std::abs(seen.x) <= 1 && std::abs(seen.y) <= 1;
    }
    benchmark::DoNotOptimize(points.data());
  }
}
BENCHMARK(walksAndProjectsTheSamePoints)->Unit(benchmark::kMicrosecond);

// ---- Events

void appliesEvents(benchmark::State& state) {
  Wild wild;
  wild.fill();
  std::vector<MonsterHatePacketRes> hates;
  std::vector<MonsterMovePacketRes> moves;
  for (int32 i = 0; i < kEvents; ++i) {
    // 7 and 300 have no common factor, so 300 events in a row reach 300 different monsters. Even i
    // give odd uuids and odd i even ones: moves and hates go to separate halves.
    const int32 uuid = i * 7 % kMonsters + 1;
    const auto from = startOf(uuid - 1);
    if (i % 2)
      hates.push_back({uuid, 200, 0, 0});
    else
      moves.push_back({uuid, 10, PacketPosition::at(from.x, from.y),
                       PacketPosition::at(from.x + 2, from.y + 1)});
  }
  auto& records = customer().part<NativeMonsterManager>();
  for (auto _ : state) {
    for (const auto& hate : hates) records.MonsterHate(hate);
    for (const auto& move : moves) records.MonsterMove(move);
    // The records only gather the news; this call passes it on to the manager, so it belongs to
    // the measured work.
    NativeConnection::getMonsterDataFromNative();
  }
}
BENCHMARK(appliesEvents)->Unit(benchmark::kMicrosecond);

void findsTheirUuids(benchmark::State& state) {
  std::unordered_map<int32, int32> monsters;
  for (int32 i = 0; i < kMonsters; ++i) monsters[i + 1] = i;
  for (auto _ : state)
    for (int32 i = 0; i < kEvents; ++i)
      benchmark::DoNotOptimize(monsters.find(i * 7 % kMonsters + 1)->second);
}
BENCHMARK(findsTheirUuids)->Unit(benchmark::kMicrosecond);

// ---- One more

void standsAMonsterFromThePool(benchmark::State& state) {
  Wild wild;
  for (auto _ : state) {
    wild.all().updateMonsterData(1, {.species = 26001, .pos = PacketPosition::at(30, 30)});
    // Clearing the monster away again isn't timed, so the result is the cost of standing one up.
    state.PauseTiming();
    wild.all().initialize();
    state.ResumeTiming();
  }
}
BENCHMARK(standsAMonsterFromThePool)->Unit(benchmark::kMicrosecond);

void readsItsModel(benchmark::State& state) {
  Wild wild;
  // Opened once, so each pass pays for finding, unpacking and parsing the model, but not for
  // reading the archive's directory.
  const Archive archive(dataFolder().root() / kArchive);
  for (auto _ : state) {
    const auto file = archive.read(*archive.find("mob_1.d4d"), kKey);
    benchmark::DoNotOptimize(readFigureFile(file));
  }
}
BENCHMARK(readsItsModel)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace morva
