/*
 * Leaves the game for a set time from a chosen scene, then checks which scenes it moves to on
 * return. A listener gathers each reported scene name in seen, and turnAway pauses, advances the
 * clock, resumes and runs frames, so an expectation reads what the absence led to.
 */
#include "ui/reconnect.h"

#include "bridge/connection.h"
#include "engine/app/application.h"
#include "engine/object/scene.h"
#include "foundation/layers.h"
#include "foundation/scene_controller.h"
#include "net/client_socket.h"
#include "tests/play.h"
#include "ui/in_app/direct_shop.h"

namespace morva {
namespace {

using namespace NativeConnection;

struct ReconnectTest : Play {
  ReconnectTest() {
    nameScenesAndLayers();
    // The listener has to be in place before the first scene loads, or the wait for FirstCheck
    // would miss it.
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
  // Exactly 60 seconds still count as short; a thousandth more does not.
  turnAway(eScene::Game, 60.001);
  EXPECT_TRUE(sees("Reconnect"));
  EXPECT_NE(reconnection().comment, "");
  clientSocket().ConnectStatus = eConnection::Connect;
  turnAway(eScene::CharacterSelect, 61);
  EXPECT_TRUE(IsNetworkError()) << "which ends the choice of a character";
}

TEST_F(ReconnectTest, whoPaysInAnotherApplicationFindsTheShopAgain) {
  ASSERT_TRUE(until([&] { return sees("Caution"); }));
  const auto shop = openDirectShop({});
  // 90 seconds are past the limit, so it is the open shop that keeps the player here.
  turnAway(eScene::Game, 90);
  EXPECT_TRUE(shop);
  EXPECT_FALSE(sees("Reconnect"));
}

TEST_F(ReconnectTest, whoHadNoLinkLosesNone) {
  for (auto scene : {eScene::Caution, eScene::Login, eScene::Title, eScene::ShopPurchase}) {
    turnAway(scene, 600);
    EXPECT_FALSE(sees("End")) << SceneTypeToName(scene);
  }
  // The fixture's own start has already recorded a FirstCheck, which would satisfy the check
  // below.
  seen.clear();
  turnAway(eScene::Title, 8 * 3600);
  EXPECT_TRUE(sees("FirstCheck")) << "there may be new data";
}

}  // namespace
}  // namespace morva
