/*
 * Steers an AutoMoveManager over a flat ground and checks the points it gives on the way to a
 * place or behind somebody who moves. A route is searched by a task that needs frames to finish;
 * after that getRoutePoint takes the present position and gives the next point, or nothing once
 * the way has ended. While somebody is followed, Update has to run along with the frames, so that
 * a new route is found when they move on.
 */
#include "world/area/auto_move.h"

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

struct AutoMoveTest : testing::Test {
  AutoMoveTest() {
    clock().stop();
    // All 40 by 40 cells have the same value, so nothing stands in the way and only the edge
    // limits a route.
    area.ground = Ground({HeightMap(GroundCells{40, 40, Bytes(1600, 200)})});
  }
  RouteFailure done(Task<RouteFailure> task) {
    while (!task.done()) stepFrame();
    return task.result();
  }
  /// Goes to each point until the way ends, and gives the last one.
  RoutePoint walk(Vector2 from) {
    // Pretends that the player arrives exactly at each point given. If there is none at all, the
    // start comes back.
    RoutePoint last{from.x, from.y};
    while (auto next = player->getRoutePoint({last.x, last.z})) last = *next;
    return last;
  }

  AreaManager& area = SceneObject::create("Area").add<AreaManager>();
  std::optional<Vector2> other;
  // The world asks for other anew at each call, so a test moves the one who is followed just by
  // assigning to it.
  std::shared_ptr<AutoMoveManager> player = std::make_shared<AutoMoveManager>(
      AutoMoveManager::World{[this](int32) { return other; }, [] { return 0.f; }});
};

TEST_F(AutoMoveTest, walksToAPoint) {
  EXPECT_EQ(done(player->runAutoMovePoint({5.5f, 5.5f}, {5.5f, 9.5f})), RouteFailure::NONE);
  EXPECT_TRUE(player->isAutoMovePoint());
  // In x the player is 0.3 away both times. In z, 0.5 is too far for the point to count as
  // reached, while 0.35 is near enough to go on to the next.
  EXPECT_EQ(player->getRoutePoint({5.3f, 5.5f}), (RoutePoint{5, 5})) << "too far in z";
  EXPECT_EQ(player->getRoutePoint({5.3f, 5.35f}), (RoutePoint{5, 6}));
  player->setErrorRange(350);
  EXPECT_EQ(player->getRoutePoint({5.3f, 7.4f}), (RoutePoint{5, 7}));
  // The goal lies in cell 9 and the last point is 8, one cell short of it. With that the way is
  // over and the type goes back to NONE.
  EXPECT_EQ(walk({5, 7}), (RoutePoint{5, 8}));
  EXPECT_EQ(player->getAutoMoveType(), AutoMoveManager::NONE);
  // 99 lies beyond the 40 cells.
  EXPECT_EQ(done(player->runAutoMovePoint({5, 5}, {99, 5})), RouteFailure::GOAL_CAN_NOT_ENTER);
}

TEST_F(AutoMoveTest, isHeldUpWhereItsStepsHardlyLeadOn) {
  done(player->runAutoMovePoint({5.5f, 5.5f}, {5.5f, 9.5f}));
  // Each step gets only 0.02 nearer in z and counts 100. After 19 steps the player isn't held up
  // yet; after the 20th, with 0.4 gained in all, it is.
  float z = 6.5f;
  for (int step = 0; step < 20; ++step) {
    EXPECT_FALSE(player->isHeldUp()) << step;
    player->getRoutePoint({6.5f, z -= .02f});
    player->countStep(100);
  }
  EXPECT_TRUE(player->isHeldUp());
  player->getRoutePoint({5, 5});
  EXPECT_FALSE(player->isHeldUp()) << "it has got past";
}

TEST_F(AutoMoveTest, followsWhoWalksOn) {
  done(player->runAutoChase({5.5f, 5.5f}, 7));
  EXPECT_FALSE(player->isAutoChase()) << "nobody is near";
  other = {10.5f, 5.5f};
  done(player->runAutoChase({5.5f, 5.5f}, 7));
  const auto lookAfter = [&] {
    for (int frame = 0; frame < 100; ++frame) stepFrame(), player->Update();
  };
  other = {20.5f, 5.5f};
  lookAfter();
  EXPECT_TRUE(player->isAutoChase());
  // The way ends one cell before the one who is followed: 19 for cell 20, and later 24 for cell
  // 25.
  EXPECT_EQ(walk({5, 5}).x, 19);
  EXPECT_TRUE(player->isAutoChase()) << "it has caught up, and waits";
  other = {25.5f, 5.5f};
  lookAfter();
  EXPECT_EQ(walk({19, 5}).x, 24);
  other.reset();
  EXPECT_FALSE(player->getRoutePoint({24, 5}));
  EXPECT_FALSE(player->isAutoChase()) << "who is followed has gone";
}

TEST_F(AutoMoveTest, followsWhoStillStandsHere) {
  // Both stand in cell 5, so there is no way to go, but the chase must stay on and set out when
  // the other leaves.
  other = {5.7f, 5.7f};
  EXPECT_EQ(done(player->runAutoChase({5.5f, 5.5f}, 7)), RouteFailure::NONE);
  other = {10.5f, 5.5f};
  for (int frame = 0; frame < 100; ++frame) stepFrame(), player->Update();
  EXPECT_TRUE(player->isAutoChase());
  EXPECT_EQ(walk({5, 5}).x, 9);
}

TEST_F(AutoMoveTest, staysWhenTheRouteComesTooLate) {
  auto search = player->runAutoMovePoint({5, 5}, {9, 9});
  EXPECT_TRUE(area.isSearchingRoute());
  // Stopped while the search still runs. Its result arrives afterwards and must not set the player
  // moving.
  player->AutoMoveStop();
  done(std::move(search));
  EXPECT_EQ(player->getAutoMoveType(), AutoMoveManager::NONE);
}

}  // namespace
}  // namespace morva
