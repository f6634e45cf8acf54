/*
 * Drives a SceneController frame by frame and checks the order in which scenes are entered, how
 * changes that overlap are handled, and which data outlives a change. The scripts placed in the
 * scenes write to the shared list did, which tests compare with the expected order. The fixture
 * loads Initialize; twenty more frames carry the start through FirstCheck to Login, where the
 * tests after the first one begin.
 */
#include "foundation/scene_controller.h"

#include "engine/base/log.h"
#include "engine/files/folder.h"
#include "engine/object/scene.h"
#include "foundation/layers.h"
#include "foundation/lifetimes.h"
#include "tests/foundation/frames.h"

namespace morva {
namespace {

std::vector<std::string> did;

struct FirstScript : InitializeScene {
  Task<bool> InitializeAsync() override {
    did.push_back("first");
    // Awaited while the set-up of FirstCheck is still running: if this change were queued behind
    // that set-up, each would wait for the other for ever.
    co_await SceneController::Instance()->ChangeSceneAsync(eScene::Login, {});
    co_return true;
  }
  MEMBERS(FirstScript, InitializeScene)
};
struct LoginScript : InitializeScene {
  Task<bool> InitializeAsync() override {
    did.push_back("login");
    co_return true;
  }
  MEMBERS(LoginScript, InitializeScene)
};
struct WorldScript : InitializeScene {
  Task<bool> InitializeAsync() override {
    // One script serves many scenes, so it notes the active scene instead of a fixed word.
    did.push_back(activeScene());
    co_return true;
  }
  MEMBERS(WorldScript, InitializeScene)
};
const Placed placed[] = {
    inScenes<FirstScript>("FirstCheck"), inScenes<LoginScript>("Login"),
    inScenes<WorldScript>("Caution", "ComWebAccess", "Title", "CharacterSelect", "Game", "Island",
                          "Reconnect", "IslandConnect", "ShopPurchase", "End")};

struct SceneControllerTest : Frames {
  SceneControllerTest() {
    // The list outlives a test, so entries of an earlier one would be left in it.
    did.clear();
    setAssets("tests/assets");  // without the game's own scenes
    nameScenesAndLayers();
    loadScene("Initialize");
    frames();
    controller = SceneController::Instance();
  }
  Ref<SceneController> controller;
};

TEST_F(SceneControllerTest, aSceneMayStartTheNextOneInItsSetUp) {
  std::vector<std::string> scenes;
  // Added after the fixture ran its frames, yet it must hear the first "Empty", so the start may
  // not have left Initialize by then.
  sceneChanged().add([&](const std::string& name) { scenes.push_back(name); });
  frames(20);
  EXPECT_THAT(did, testing::ElementsAre("first", "login"));
  EXPECT_THAT(scenes, testing::ElementsAre("Empty", "FirstCheck", "Empty", "Login"));
  EXPECT_EQ(controller->StartScene, eScene::FirstCheck);
  EXPECT_EQ(controller->OldScene, eScene::FirstCheck);
  EXPECT_EQ(controller->CurrentScene, eScene::Login);
}

TEST_F(SceneControllerTest, everySceneIsReachedThroughTheEmptyOne) {
  frames(20);
  ExpectError emptyHasNoScript("Scene:Empty");
  std::string passed, expected;
  sceneChanged().add([&](const std::string& name) { passed += name + " "; });
  for (int32 scene = 0; scene <= int32(eScene::End); ++scene) {
    // FirstCheck would go on to Login by itself and add two more names to passed.
    if (eScene(scene) == eScene::Initialize || eScene(scene) == eScene::FirstCheck) continue;
    finish(controller->ChangeSceneAsync(eScene(scene), {}));
    expected += fmt::format("Empty {} ", SceneTypeToName(eScene(scene)));
  }
  EXPECT_EQ(passed, expected);
}

TEST_F(SceneControllerTest, changesTakeTurns) {
  frames(20);
  did.clear();
  // No frame runs between these calls, so the later two come while the first change is still under
  // way.
  controller->ChangeScene(eScene::Reconnect);
  controller->ChangeScene(eScene::Island);
  controller->ChangeScene(eScene::Island);
  frames(20);
  EXPECT_THAT(did, testing::ElementsAre("Reconnect", "Island")) << "a second tap does nothing";
  // Had the repeated Island counted as a change, OldScene would be Island.
  EXPECT_EQ(controller->OldScene, eScene::Reconnect);
}

TEST_F(SceneControllerTest, onlyThreeScenesWaitForTheToken) {
  frames(20);
  did.clear();
  ExpectError refused("refused while the account's token was renewed");
  controller->refreshToken = []() -> Task<> {
    // Gives a controller that doesn't wait the time to leave Login; "token in Login" then shows
    // that it did wait.
    co_await nextFrame();
    did.push_back("token in " + activeScene());
    throw std::runtime_error("refused");
  };
  controller->ChangeScene(eScene::Game);
  frames(20);
  controller->ChangeScene(eScene::Island);
  frames(20);
  // The failed renewal is reported but doesn't stop the change to Game, and Island asks for no
  // token.
  EXPECT_THAT(did, testing::ElementsAre("token in Login", "Game", "Island"));
}

PerLogin<int32> progress;
struct Table {
  // A higher edition tells that the table was built anew. The count is never set back, so compare
  // with an earlier edition, not with a fixed number.
  Table() : edition(++editions) {}
  int32 edition;
  static inline int32 editions;
};
PerDownload<Table> table;

TEST_F(SceneControllerTest, whoPlaysKeepsWhatIsTheirsUntilAnotherIsChosen) {
  frames(20);
  const auto go = [&](eScene scene) { finish(controller->ChangeSceneAsync(scene, {})); };
  *progress = 5;
  for (auto scene : {eScene::Game, eScene::Reconnect, eScene::Island}) go(scene);
  EXPECT_EQ(*progress, 5);
  // Entering CharacterSelect starts the value afresh, from 5 to 0.
  go(eScene::CharacterSelect);
  EXPECT_EQ(*progress, 0);
}

TEST_F(SceneControllerTest, aSceneSeesTheNewestFiles) {
  frames(20);
  const auto go = [&](eScene scene) { finish(controller->ChangeSceneAsync(scene, {})); };
  const int32 first = table->edition;
  go(eScene::Game);
  EXPECT_EQ(table->edition, first);
  fileWasReplaced();
  EXPECT_EQ(table->edition, first) << "what somebody may hold stays";
  go(eScene::Game);
  // Exactly one more: the table is built once for the replaced file, and only after a scene
  // change.
  EXPECT_EQ(table->edition, first + 1);
}

TEST_F(SceneControllerTest, aSceneWithoutAScriptIsReported) {
  frames(20);
  ExpectError error("シーン初期化用のスクリプトが見つかりません:Empty Scene:Empty");
  controller->ChangeScene(eScene::Empty);
  frames(20);
  EXPECT_EQ(controller->CurrentScene, eScene::Login);
}

}  // namespace
}  // namespace morva
