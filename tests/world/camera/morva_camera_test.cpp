/*
 * Drives a camera behind a player frame by frame and checks where its eye and centre go, at rest,
 * near walls and while drags, following, swings or scripts move it. The fixture owns the player,
 * the ground and the features, and the camera asks for them through its look callback. A test
 * therefore changes the scene first and then runs frames to let the camera react. Where a resting
 * place matters, 60 frames, about two seconds, let it settle before anything is measured.
 */
#include "world/camera/morva_camera.h"

#include <gmock/gmock.h>

#include "bridge/connection.h"
#include "engine/draw/device.h"
#include "foundation/ground_plane.h"

namespace morva {
namespace {

constexpr int32 kFrame = 33;

MATCHER_P3(at, x, y, z, "") {
  return std::abs(arg.x - float(x)) < 1e-3f && std::abs(arg.y - float(y)) < 1e-3f &&
         std::abs(arg.z - float(z)) < 1e-3f;
}

struct MorvaCameraTest : testing::Test {
  MorvaCameraTest() {
    scene.player = {.position = {50, 1, 50}, .yaw = 80};
    scene.features = &features;
    setGround([](int32, int32) { return uint8(246); });
    // Returns the scene as it stands at each call, so what a test changes counts from the next
    // look on.
    camera.look = [this] { return scene; };
  }
  /// Flat ground is 1 high.
  void setGround(uint8 (*cell)(int32 x, int32 z)) {
    // Cells lie row by row: number 205 is x 5, z 2. A cell of 246 is (256 - 246) / 10 = 1 high.
    GroundCells cells{100, 100, Bytes(10000)};
    for (int32 i = 0; i < 10000; ++i) cells.values[size_t(i)] = cell(i % 100, i / 100);
    ground = Ground({HeightMap(std::move(cells))});
    scene.ground = &ground;
  }
  void frames(int count) {
    while (count--) camera.update(kFrame);
  }

  FeatureConfig features;
  Ground ground;
  CameraScene scene;
  MorvaCamera camera;
};

TEST_F(MorvaCameraTest, restsBehindThePlayer) {
  frames(60);
  EXPECT_THAT(camera.getCenter(), at(50, 2.75, 50));
  // The distance settles 0.0625 short of the zoom of 8, and the eye rises by 0.8 of what is
  // missing, here 0.05.
  EXPECT_NEAR(camera.getLocalDistance(), 7.9375, 1e-3);
  const float reach = 7.9375f * std::cos(radians(15));
  EXPECT_THAT(camera.getEye(), at(50 - reach * std::sin(radians(80)),
                                  2.75f + 7.9375f * std::sin(radians(15)) + 0.0625f * 0.8f,
                                  50 - reach * std::cos(radians(80))));
  EXPECT_NEAR(length(camera.GetForword3()), 1, 0.01);
  EXPECT_LT(dot(camera.GetForword2(), camera.GetRight2()), 1e-4);
}

TEST_F(MorvaCameraTest, comesNearerWhereSomethingIsInTheWay) {
  camera.SetRotationY(0);  // it stands at lower z
  struct {
    const char* what;
    uint8 (*cell)(int32 x, int32 z);
    // The obstacles begin 4 units behind the player. At a tilt of 15 degrees that is 4 / cos 15 =
    // 4.14 along the line of sight, hence 4.2 with a tolerance of 0.15. Cells of 1 don't hold the
    // camera back, and amid walls it still keeps 0.3.
    float distance;
  } const cases[] = {
      {"a wall", [](int32, int32 z) { return uint8(z < 46 ? 0 : 246); }, 4.2f},
      {"a hill", [](int32, int32 z) { return uint8(z < 46 ? 120 : 246); }, 4.2f},
      {"water", [](int32, int32 z) { return uint8(z < 46 ? 1 : 246); }, 7.9375f},
      {"walls all over", [](int32, int32) { return uint8(0); }, 0.3f},
  };
  // One camera goes through all cases, so it has to move out again for the water after the hill
  // has pushed it in.
  for (const auto& [what, cell, distance] : cases) {
    setGround(cell);
    frames(60);
    EXPECT_NEAR(camera.getLocalDistance(), distance, 0.15) << what;
    EXPECT_NEAR(camera.getEye().y,
                camera.getCenter().y + camera.getLocalDistance() * std::sin(radians(15)) +
                    (8 - camera.getLocalDistance()) * 0.8f,
                1e-3)
        << what;
    const Vector3 way = camera.getCenter() - camera.getEye();
    // The slope stays below 3 in 4, so the camera looks down by less than 37 degrees.
    EXPECT_LT(-way.y, .75f * std::hypot(way.x, way.z)) << what << ": one sees hair alone";
    EXPECT_NEAR(length(camera.GetForword2()), std::cos(radians(15)), 1e-3) << what;
  }
  // The ground is still all walls here, so only the player's flag, and after it the free camera,
  // can bring back the full distance.
  scene.player->runsThroughWalls = true;
  frames(60);
  EXPECT_NEAR(camera.getLocalDistance(), 7.9375, 1e-3);
  scene.player->runsThroughWalls = false;
  camera.SetFreeCamera(true);
  frames(60);
  EXPECT_NEAR(camera.getLocalDistance(), 7.9375, 1e-3);
}

TEST_F(MorvaCameraTest, aDragTurnsOneWayUntilItEnds) {
  const auto [width, height] = std::pair(device().screen().width(), device().screen().height());
  // Takes shares of the screen: in one frame a whole width turns the camera by 42 degrees, and a
  // whole height tilts it by 21.
  const auto drag = [&](float x, float y) {
    camera.SetRotXY(x * float(width), y * float(height));
    camera.update(32);
  };
  drag(0.02f, 0.03f);
  const float yaw = 80 - 42 * 0.02f;
  EXPECT_NEAR(camera.getRotation().y, yaw, 1e-3) << "it has no direction yet";
  drag(0.03f, 0.05f);
  EXPECT_NEAR(camera.getRotation().x, 15 - 42 * 0.05 / 2, 1e-3);
  // The drag before was mostly upright and fixed the direction, so half a width sideways is
  // ignored and only the tilt changes, from 13.95 to 16.05.
  drag(0.5f, -0.1f);
  EXPECT_NEAR(camera.getRotation().x, 15 - 42 * 0.05 / 2 + 42 * 0.1 / 2, 1e-3);
  EXPECT_NEAR(camera.getRotation().y, yaw, 1e-3);
  // A drag of nothing ends the gesture. The same movement may then choose its direction anew and
  // turns from 79.16 to 58.16.
  drag(0, 0);
  drag(0.5f, -0.1f);
  EXPECT_NEAR(camera.getRotation().y, yaw - 42 * 0.5, 1e-3);
}

TEST_F(MorvaCameraTest, skillsAndScriptsKeepThePlayerFromTurningIt) {
  struct {
    bool combatMove, fastShot, moveAttack, lifeCharge, mayNotMove, script, turns;
  } const cases[] = {
      {false, true, true, false, false, false, false},
      {false, true, true, false, false, true, true},
      {false, false, false, false, true, false, false},
      {true, true, true, false, false, false, true},
      {true, true, false, false, false, false, false},
      {true, true, true, false, true, false, true},
      {true, false, false, false, true, false, false},
      {true, true, true, true, false, false, false},
  };
  for (const auto& row : cases) {
    features.isUseSniper_CombatMove = row.combatMove;
    scene.hasFastShot = row.fastShot, scene.isMoveAttacking = row.moveAttack;
    scene.hasLifeCharge = row.lifeCharge, scene.mayNotMove = row.mayNotMove;
    scene.isScriptRunning = row.script;
    const float before = camera.getRotation().y;
    camera.SetRotXY(100, 0);
    frames(1);
    // Prints the index of the row that failed.
    EXPECT_EQ(camera.getRotation().y != before, row.turns) << &row - cases;
  }
}

TEST_F(MorvaCameraTest, zoomsWithinLimits) {
  // Positive steps bring the camera nearer. Each step here overshoots, so the result is the limit
  // itself: 5 and 12 at first, 12 + 3 = 15 with the script's addition, and 2.5 once the flag lets
  // it come closer.
  camera.Zoom(10);
  EXPECT_EQ(camera.getZoom(), 5);
  camera.Zoom(-10);
  EXPECT_EQ(camera.getZoom(), 12);
  camera.script.extendedBattleCameraZoomAddMax = 3;
  camera.Zoom(-10);
  EXPECT_EQ(camera.getZoom(), 15);
  features.isZoomUp_Flg = 1;
  camera.Zoom(100);
  EXPECT_EQ(camera.getZoom(), 2.5f);
}

TEST_F(MorvaCameraTest, turnsBehindThePlayerTheShorterWay) {
  features.isUseFollowCamera = 1;
  camera.setFollowCamera(true);
  camera.SetRotationY(350);
  // From 350 to 30 is 40 degrees across north, too little to start a turn. The 70 degrees to 60
  // further down are enough.
  scene.player->yaw = 30;
  camera.updateFollowCamera();
  frames(10);
  EXPECT_EQ(camera.getRotation().y, 350) << "they look almost the same way";
  scene.player->yaw = 60;
  camera.updateFollowCamera();
  frames(1);
  EXPECT_NEAR(camera.getRotation().y, 351, 1e-3) << "it turns faster from frame to frame";
  frames(1);
  EXPECT_NEAR(camera.getRotation().y, 353, 1e-3);
  // Far more frames than the turn needs: it must stop at 60 exactly and not swing past it.
  frames(400);
  EXPECT_EQ(camera.getRotation().y, 60);
  scene.player->yaw = 70;
  camera.updateFollowCamera();
  frames(10);
  EXPECT_EQ(camera.getRotation().y, 60) << "it has arrived, and they look almost the same way";

  for (float way : {1000.f, -1000.f}) {
    scene.player->yaw = 200;
    camera.SetRotationY(10);
    camera.updateFollowCamera();
    // The drag comes after the turn has been asked for and cancels it. Either way it turns by
    // 33.84 degrees: 10 - 33.84 = -23.84 becomes 336.16, and 10 + 33.84 = 43.84.
    camera.SetRotXY(way, 0);
    frames(1);
    camera.SetRotXY(0, 0);
    const float chosen = camera.getRotation().y;
    EXPECT_NEAR(chosen, way > 0 ? 336.16 : 43.84, 0.01) << "from 0 up to 360";
    frames(10);
    EXPECT_EQ(camera.getRotation().y, chosen) << "who drags it wants it there";
  }
}

TEST_F(MorvaCameraTest, swingsWithoutRisingMoreAndMore) {
  // The extra height makes a mistake visible: were it added anew to an eye that already contains
  // it, the eye would climb with each frame of the swing.
  camera.script.extendedBattleCameraEyeY = 2;
  frames(60);
  const float high = camera.getEye().y;
  camera.SetRotaionMoveY(90);
  frames(1);
  EXPECT_NEAR(camera.getEye().y, high, 1e-3);
  frames(2);
  EXPECT_THAT(camera.getEye(), at(50 - 7.9375f * std::cos(radians(15)), high, 50));
}

TEST_F(MorvaCameraTest, sinksToTheHorizonWhereThePlayerLooks) {
  // 181 to 0 is almost half a circle. An eye moving in a straight line would pass close over the
  // player's head, which the smallest horizontal distance below rules out.
  camera.setCameraInfoString("RX=40.00@@RY=181.00@@");
  frames(60);
  const float high = camera.getEye().y;
  camera.swingToHorizon(0);
  float between = 0, nearest = 100;
  for (int i = 0; i < 66; ++i) {
    frames(1);
    if (i == 5) between = camera.getEye().y;
    nearest = std::min(nearest, MagnitudeXZ(camera.getEye(), camera.getCenter()));
  }
  EXPECT_EQ(camera.getCameraInfoString(), "RX=12.00@@RY=0.00@@ZOOM=8.00@@");
  EXPECT_LT(camera.getEye().y, between);
  EXPECT_LT(between, high);
  EXPECT_GT(nearest, 5) << "it goes around the player, and never above";
}

TEST_F(MorvaCameraTest, scriptsMoveItBetweenPoints) {
  frames(60);
  const Vector3 eye = camera.getEye();
  // The order is eye from, eye to, centre from, centre to. Here -2 ties the eye's end to the field
  // camera, and -1 starts the centre where the camera looks now. The 2 means tenths of a second,
  // so 50 ms are a quarter of the way: 50 - 30 / 4 = 42.5.
  camera.setScriptCamera({10, 5, 10}, {-2, 0, 0}, {-1, 0, 0}, {20, 1, 20}, 2, true);
  camera.useScriptCamera(true);
  EXPECT_THAT(camera.getScriptEye(), at(10, 5, 10));
  EXPECT_THAT(camera.getScriptCenter(), at(50, 2.75, 50)) << "where it looks now";
  camera.update(50);
  EXPECT_THAT(camera.getScriptCenter(), at(42.5, 2.3125, 42.5));
  // The player moves by 10 midway. The eye's goal moves along, while the centre still ends at its
  // fixed point.
  scene.player->position.x = 60;
  for (int i = 0; i < 4; ++i) camera.update(50);
  EXPECT_THAT(camera.getScriptCenter(), at(20, 1, 20));
  camera.update(50);
  camera.update(50);
  EXPECT_THAT(camera.getScriptEye(), at(eye.x + 10, eye.y, eye.z)) << "it stays with the field's";

  camera.setCameraAutoReset(true);
  // -3 goes on from where the last script movement left the camera.
  camera.setScriptCamera({-3, -3, -3}, {30, 9, 30}, {-3, -3, -3}, {40, 2, 40}, 10, false);
  EXPECT_THAT(camera.getScriptCenter(), at(20, 1, 20)) << "it goes on from there";
  camera.Skip();
  EXPECT_FALSE(camera.GetScriptCameraFlg());
  EXPECT_FALSE(camera.GetCameraAutoReset());
}

TEST_F(MorvaCameraTest, shakesInTenthsOfASecond) {
  frames(60);
  const float rest = camera.getEye().y;
  camera.script.shakeTime = 3, camera.script.shakeMonitor = 10;
  // The eye goes down first and changes sides with each update. A shakeTime of 3 gives four of
  // them before it rests.
  for (float by : {-0.1f, 0.1f, -0.1f, 0.1f, 0.f, 0.f}) {
    camera.update(100);
    EXPECT_NEAR(camera.getEye().y - rest, by, 1e-3);
  }
  camera.script.shakeTime = 255;
  // These are 100 seconds, whereas 255 tenths would be over after 25.5.
  for (int i = 0; i < 1000; ++i) camera.update(100);
  EXPECT_GE(camera.script.shakeTime, 255) << "without end";
}

TEST_F(MorvaCameraTest, looksUpIntoTheSkyOfAnIsland) {
  NativeConnection::islandScene() = NativeConnection::ISLAND_SCENE_EDIT;
  features.isIslandCameraAngleChange = 1;
  features.islandCameraMaxAngle = 30;
  const auto drag = [&](float way) {
    camera.SetRotXY(0, way * float(device().screen().height()));
    // One SetRotXY holds for all 30 frames. A tenth of the height tilts by about 2 degrees a
    // frame, enough to get from 12 to the other limit, 40.
    frames(30);
    camera.SetRotXY(0, 0);
    return camera.getCameraInfoString();
  };
  EXPECT_EQ(drag(1), "RX=12.00@@RY=80.00@@ZOOM=8.00@@ANGLE=30@@");
  camera.setCameraInfoString("ANGLE=9@@");
  EXPECT_EQ(drag(-.1f).substr(0, 8), "RX=40.00") << "once it looks down again";
  EXPECT_TRUE(camera.getCameraInfoString().ends_with("ANGLE=0@@"));
}

TEST_F(MorvaCameraTest, isKeptAsAText) {
  EXPECT_EQ(camera.getCameraInfoString(), "RX=15.00@@RY=80.00@@ZOOM=8.00@@");
  camera.SetRotationY(-30);
  EXPECT_EQ(camera.getCameraInfoString(), "RX=15.00@@RY=330.00@@ZOOM=8.00@@");
  // A comma is read as a decimal point, and a value that is no number leaves the zoom as it was.
  camera.setCameraInfoString("RX=20.00@@RY=12,50@@ZOOM=x@@");
  EXPECT_EQ(camera.getCameraInfoString(), "RX=20.00@@RY=12.50@@ZOOM=8.00@@");
  camera.setCameraInfoString("ZOOM=17.94@@");
  EXPECT_EQ(camera.getZoom(), 12) << "the operators may have narrowed its limits";
}

}  // namespace
}  // namespace morva
