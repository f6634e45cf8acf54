/*
 * Drives one nearby person by what a server would tell about it, and checks where it goes and
 * which motion it shows. The clock is stopped, so time passes only through frames that a test
 * steps. The ground is a function that the tests replace to build slopes, walls and platforms.
 * Movement needs both update and Move after each frame, which pass takes care of.
 */
#include "characters/vicinage.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "skills/rules/book.h"
#include "world/area/area_manager.h"
#include "world/shadow_plane.h"
#include "world/surroundings.h"

namespace morva {
namespace {

struct Nearby : testing::Test {
  Nearby() {
    clock().stop();
    player.initialize();
  }
  // The seconds are those of each frame, so pass(.1, 8) lets .8 seconds go by.
  void pass(double seconds, int frames = 1) {
    for (int i = 0; i < frames; ++i) {
      stepFrame(seconds);
      player.update();
      player.Move();
    }
  }
  int32 motion() const { return player.getAvatar().m_animIndex; }

  Vicinage& player = ModelFactory::Instantiate<Vicinage>();
};

TEST_F(Nearby, walksToWhereTheServerSaysItIs) {
  // The height equals x, so y shows whether the feet follow the ground.
  surroundings().groundHeight = [](float x, float) { return x; };
  player.SetMovePoint(3, 4);
  pass(.1);
  // The way to (3, 4) is 5 units long. After .1 seconds .7 of them are done, and 3/5 of .7 is .42.
  EXPECT_NEAR(player.m_position.x, .42f, 1e-4);
  EXPECT_NEAR(player.m_position.y, .42f, 1e-4);
  EXPECT_EQ(motion(), 1);
  pass(.1, 8);
  EXPECT_EQ(player.m_position, (Vector3{3, 3, 4}));
  EXPECT_EQ(motion(), 0);
  player.SetMovePoint(3, 40);
  // The new point is 36 units off, so it is reached in a single short frame.
  pass(.01);
  EXPECT_EQ(player.m_position.z, 40) << "too far to walk";
}

/// A platform of 3 units with a step before it, and a post beside it.
TEST_F(Nearby, climbsThingsAndComesDownAgain) {
  auto& blocks = SceneObject::create("area").add<AreaManager>().blocks;
  blocks.ground = surroundings().groundHeight = [](float, float) { return 0.f; };
  surroundings().isGround = [](float, float) { return true; };
  const auto place = [&](int32 x, int32 z, std::vector<uint8> tenths) {
    // Taken before the list is moved into the block.
    const auto width = int32(tenths.size());
    blocks.add(1, 0, {0, x + width / 2, z, width, 1, std::move(tenths)});
  };
  // Heights are in tenths and the block is given by its middle: three columns from x 10 have their
  // middle at 11, the first 1.5 high and the other two 3.
  place(10, 5, {15, 30, 30});
  place(12, 8, {255});
  const struct {
    const char* what;
    Vector2 to;
    float height;
  } kWays[] = {{"up", {12.5f, 5.5f}, 3},
               {"off its side", {12.5f, 7.5f}, 0},
               {"past what is in the way", {12.8f, 9.5f}, 0},
               {"far away", {11.5f, 60}, 0},
               {"back, and onto it", {11.5f, 5.5f}, 3}};
  player.m_position = {8.5f, 0, 5.5f};
  // Each way starts where the one before ended, so their order matters.
  for (const auto& [what, to, height] : kWays) {
    player.SetMovePoint(to.x, to.y);
    pass(1. / 30, 75);
    EXPECT_EQ(Vector2(player.m_position.x, player.m_position.z), to) << what;
    EXPECT_NEAR(player.m_position.y, height, .1f) << what;
  }
}

TEST_F(Nearby, ignoresTheOldPlaceAfterASkillMovedIt) {
  // The locked place is ignored when the server repeats it, and any other point lifts the lock,
  // after which the same place counts again.
  player.LockMovePoint({5, 0, 6});
  player.SetMovePoint(5, 6);
  EXPECT_EQ(player.m_movePoint, Vector3{});
  player.SetMovePoint(1, 2);
  player.SetMovePoint(5, 6);
  EXPECT_EQ(player.m_movePoint, (Vector3{5, 0, 6}));
}

TEST_F(Nearby, dancesUntilTheServerSaysNoMore) {
  constexpr int32 kDance = 4;
  motionManager().motionFrame[EMOTION] = {0, 0, 0, 0, 30};
  motionManager().emotions.read({"emotionFileList=0", "emotionFileAndIDPairList=4:0:4",
                                 "shortcutEmotionID=2", "animationOrder=4[LOOP]", "DATA_END"});
  const auto& avatar = player.getAvatar();
  // Being told the same twice must not end the dance, 0 ends it, and it can start anew after that.
  for (const int32 told : {kDance, kDance, 0, kDance}) {
    player.setLoopEmotion(told);
    for (int i = 0; i < 30; ++i) stepFrame(.1), player.getAvatar().AnimUpdate();
    EXPECT_EQ(avatar.GetCurrentEmotionID(), told ? kDance : -1);
  }
}

TEST_F(Nearby, slidesAlongWallsWhenASkillMovesIt) {
  // A wall rises beyond x 2.5 but ends at z 8. The first warp therefore keeps its z and stops at x
  // 2, while the later ones go round the end of the wall.
  surroundings().groundHeight = [](float x, float z) { return x > 2.5f && z < 8 ? 25.5f : 1.f; };
  player.WarpToMovePosition({6, 0, 6});
  EXPECT_EQ(player.m_position, (Vector3{2, 1, 6}));
  EXPECT_EQ(player.m_movePoint, player.m_position);
  player.WarpToMovePosition({2, 0, 12});
  player.WarpToMovePosition({6.5f, 0, 12});
  EXPECT_EQ(player.m_position, (Vector3{6.5f, 1, 12}));
  // Now there is nowhere to stand, so it returns to the place and rotation kept from before the
  // warp.
  surroundings().groundHeight = [](float, float) { return 25.5f; };
  SceneObject::create("skills").add<SkillManager::Keeper>();
  SkillManager::setWarpBeforePosAndRot(player.uuid, {1, 1, 1}, {0, 90, 0});
  player.WarpToMovePosition({9, 0, 12});
  EXPECT_EQ(player.m_position, (Vector3{1, 1, 1}));
  EXPECT_EQ(player.m_rotation.y, 90);
}

TEST_F(Nearby, liesDownUntilItIsWellAgain) {
  player.setStatus(0, 9, Vicinage::Dead | Vicinage::Poison);
  player.SetMovePoint(1, 1);
  pass(.1);
  EXPECT_EQ(player.m_position, Vector3{});
  EXPECT_EQ(motion(), 3);
  // A rebuilt avatar must take up the lying motion again instead of starting with standing.
  player.bRebuildFlag = true;
  player.RebuildAvatar();
  EXPECT_EQ(motion(), 3) << "whoever comes near sees it lie there, too";
  player.setStatus(9, 9, 0);
  EXPECT_EQ(motion(), 0);
}

TEST_F(Nearby, endsItsAttackAndPutsItsWeaponAway) {
  player.setMtraAnime(SWORD, 2);  // of 30 frames
  player.m_AttackCount = 1;
  player.battleMotionTime = 300;
  // The 30 frames of the motion last a second: it still runs after ten steps of .1 and is over
  // with the eleventh.
  pass(.1, 10);
  EXPECT_EQ(motion(), 2);
  pass(.1);
  EXPECT_EQ(player.m_AttackCount, 0);
  EXPECT_EQ(motion(), 0);
  // The weapon stays in hand for two more steps and goes with the third, .3 seconds or 300
  // milliseconds after the attack ended.
  pass(.1, 2);
  EXPECT_EQ(player.getAvatar().m_mtra, SWORD);
  pass(.1);
  EXPECT_EQ(player.getAvatar().m_mtra, NORMAL);
}

TEST_F(Nearby, castsAShadowOnlyWhileItIsSeen) {
  const auto shadow = player.object().findBelow<ShadowGen>(true);
  ASSERT_TRUE(shadow);
  EXPECT_TRUE(shadow->enabled());
  player.SetVisible(false);
  EXPECT_FALSE(shadow->enabled());
}

TEST_F(Nearby, isTouchedOnlyWhileItIsSeen) {
  Ray ray{
      {0, 1, -10},
      {0, 0, 1},
  };
  stepFrame();
  auto hit = firstHit(ray, 100);
  ASSERT_TRUE(hit);
  // The ray may hit a part of the figure, so the person is looked for upwards from there.
  EXPECT_EQ(hit->object->findAbove<Vicinage>().get(), &player);
  player.SetVisible(false);
  EXPECT_FALSE(firstHit(ray, 100));
}

}  // namespace
}  // namespace morva
