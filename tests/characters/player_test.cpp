#include "characters/player.h"

#include <gtest/gtest.h>

#include "characters/vicinage_manager.h"
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "world/camera/morva_camera.h"
#include "world/surroundings.h"

namespace morva {
namespace {

struct PlayerWalk : testing::Test {
  PlayerWalk() {
    clock().stop();
    player.m_position = {10, 0, 10};
  }
  void pass(double seconds, int frames = 1) {
    for (int i = 0; i < frames; ++i) {
      stepFrame(seconds);
      player.update();
    }
  }
  /// As a wall or the ground, by places.
  static void land(std::function<bool(float x, float z)> isFree) {
    surroundings().groundHeight = [isFree](float x, float z) { return isFree(x, z) ? 1 : 25.5f; };
  }
  Player& player = SceneObject::create("player").add<Player>();
};

TEST_F(PlayerWalk, goesWhereTheStickPointsAsTheCameraSeesIt) {
  fieldCamera().SetRotationY(0);
  for (const Vector2 stick : {Vector2{0, 1}, {0, .2f}}) {
    player.m_position = {10, 0, 10};
    const Vector2 ahead = fieldCamera().GetForword2(), forward = ahead / length(ahead);
    player.InputMove(stick.x, stick.y);
    pass(.1);
    EXPECT_NEAR(player.m_position.x, 10 + forward.x * .765625f, 1e-3);
    EXPECT_NEAR(player.m_position.z, 10 + forward.y * .765625f, 1e-3);
    EXPECT_EQ(player.getAvatar().m_animIndex, 1);
  }
  const Vector3 before = player.m_position;
  pass(.25);
  EXPECT_NEAR(length(player.m_position - before), .765625f, 1e-3)
      << "a slow frame isn't made up for";
  player.InputMove(0, 0);
  pass(.1);
  EXPECT_EQ(player.getAvatar().m_animIndex, 0);
}

TEST_F(PlayerWalk, slidesAlongWallsAndStopsInCorners) {
  land([](float x, float z) { return x < 12 && z < 14; });
  player.setScriptMove(20, 20);
  pass(.1, 60);
  EXPECT_NEAR(player.m_position.x, 12, .6);
  EXPECT_LT(player.m_position.x, 12);
  EXPECT_NEAR(player.m_position.z, 14, .6);
  EXPECT_NEAR(player.m_position.y, 1, 1e-3);
}

TEST_F(PlayerWalk, arrivesWhereAScriptSendsIt) {
  player.setScriptMove(13, 14);
  player.InputMove(0, 0);  // the pad speaks in each frame
  pass(.1, 3);
  EXPECT_LT(player.m_position.x, 13);
  EXPECT_TRUE(player.walk.passed.empty()) << "scripts lead over their own cells unseen";
  player.SkipScriptMove();
  EXPECT_EQ(player.m_position, (Vector3{13, 0, 14}));
  EXPECT_FALSE(player.IsMove());
}

TEST_F(PlayerWalk, liesDownWhenItDies) {
  player.InputMove(0, 1);
  player.setHP(0);
  pass(.1);
  EXPECT_EQ(player.m_position, (Vector3{10, 0, 10}));
  EXPECT_EQ(player.getAvatar().m_animIndex, 3);
  EXPECT_EQ(player.status.bHP, 0);
}

struct People : testing::Test {
  People() { clock().stop(); }
  void see(int32 uuid, uint16 x) {
    near.setVicinageData({.uuid = uuid}, {.uuid = uuid, .x = uint16(x * 256), .hp = 255}, -1);
  }
  VicinageManager& near = SceneObject::create("near").add<VicinageManager>();
};

TEST_F(People, comeWalkAndGo) {
  near.initialize();
  see(7, 10);
  see(7, 12);
  EXPECT_EQ(near.getVicinageArray().size(), 1u);
  EXPECT_EQ(near.getVicinage(7)->m_position.x, 10);
  for (int i = 0; i < 5; ++i) stepFrame(.1), near.update();
  EXPECT_EQ(near.getVicinage(7)->m_position.x, 12);
  near.removeVicinage(7);
  EXPECT_FALSE(near.getVicinage(7));
}

TEST_F(People, areShownNearestFirstWhenTheyAreMany) {
  near.initialize();
  near.SetDrawPlayerSetting(0);
  near.SetDrawFlag(true);
  near.relation = [](int32 uuid) { return uint8(uuid == 20 ? Vicinage::PT : Vicinage::MOB); };
  for (int32 uuid = 10; uuid <= 20; ++uuid) see(uuid, uint16(uuid));
  near.drawCharaType = VicinageManager::TYPE_NAME;
  stepFrame(.1), near.update();
  for (int32 uuid = 10; uuid <= 20; ++uuid) {
    const bool isShown = uuid < 13 || uuid == 20;
    EXPECT_EQ(near.getVicinage(uuid)->GetVisible(), isShown) << uuid;
    EXPECT_TRUE(near.getVicinage(uuid)->GetNameVisible()) << uuid;
  }
  near.drawPartyOnly = false;
  stepFrame(.1), near.update();
  EXPECT_FALSE(near.getVicinage(10)->GetNameVisible());
  EXPECT_TRUE(near.getVicinage(20)->GetVisible());
}

}  // namespace
}  // namespace morva
