#include "ui/reconnect.h"

#include "bridge/connection.h"
#include "engine/app/application.h"
#include "engine/object/scene.h"
#include "foundation/layers.h"
#include "foundation/scene_controller.h"
#include "tests/play.h"

namespace morva {
namespace {

using namespace NativeConnection;

struct ReconnectTest : Play {
  ReconnectTest() {
    nameScenesAndLayers();
    sceneChanged().add([this](const std::string& name) { seen.push_back(name); });
    loadScene("Initialize");
    until([&] { return sees("FirstCheck"); });
  }
  bool sees(const std::string& scene) const { return std::ranges::count(seen, scene) > 0; }
  static void turnAway(eScene from, double seconds) {
    SceneController::Instance()->CurrentScene = from;
    application().pause();
    clock().pass(seconds);
    application().resume();
    frames(60);
  }
  std::vector<std::string> seen;
};

TEST_F(ReconnectTest, whoWasAwayForMoreThanAMinuteConnectsAgain) {
  turnAway(eScene::Game, 60);
  EXPECT_FALSE(sees("Reconnect"));
  turnAway(eScene::Game, 60.001);
  EXPECT_TRUE(sees("Reconnect"));
  EXPECT_NE(reconnection().comment, "");
  turnAway(eScene::Title, 61);
  EXPECT_TRUE(sees("End"));
}

}  // namespace
}  // namespace morva
