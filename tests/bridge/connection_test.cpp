/*
 * Checks two things that happen between the game and its server: the new connection after a long
 * absence, and the reading of received data by registered readers. The first follows the names of
 * the scenes that get loaded, the second a string that the readers write to.
 */
#include "bridge/connection.h"

#include "bridge/received.h"
#include "engine/app/application.h"
#include "engine/object/scene.h"
#include "foundation/layers.h"
#include "foundation/scene_controller.h"
#include "state/customer.h"
#include "tests/play.h"

namespace morva {
namespace {

using namespace NativeConnection;

struct ConnectionTest : Play {
  ConnectionTest() {
    nameScenesAndLayers();
    // Added before the first scene is loaded, so that seen misses none.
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

TEST_F(ConnectionTest, whoWasAwayForMoreThanAMinuteConnectsAgain) {
  // Exactly 60 seconds still count as short; a thousandth more leads to Reconnect, or from the
  // title to End.
  turnAway(eScene::Game, 60);
  EXPECT_FALSE(sees("Reconnect"));
  turnAway(eScene::Game, 60.001);
  EXPECT_TRUE(sees("Reconnect"));
  EXPECT_NE(reconnection().comment, "");
  turnAway(eScene::Title, 61);
  EXPECT_TRUE(sees("End"));
}

std::string done;
const auto readers = {
    reads(RECIEVED::DATA_FROM_BIG_MOB, [] { done += "m"; }),
    reads(RECIEVED::DATA_FROM_SERVER_FISH_BOX, [] { throw std::runtime_error("no such fish"); }),
};

TEST(Received, isReadInItsOrder) {
  ExpectError failure("while received data was read");
  using enum RECIEVED;
  done.clear();
  customer().received = {DATA_FROM_BIG_MOB, DATA_FROM_SERVER_FISH_BOX,
                         DATA_FROM_SERVER_FAMILIAR_INFO, DATA_FROM_BIG_MOB};
  GetRecievedDataFromServerList();
  GetRecievedDataFromServerList();
  // One m for each entry of the big mob: the reader that throws between them costs neither, and
  // the second call repeats none.
  EXPECT_EQ(done, "mm");
}

}  // namespace
}  // namespace morva
