/*
 * Takes scene changes one at a time: wait for the turn, renew the token where needed, load the
 * empty scene, clean up, load the wanted scene and run its script. The token is checked between
 * these steps, so a cancelled change can stop halfway.
 */
#include "foundation/scene_controller.h"

#include "engine/base/cache.h"
#include "engine/base/log.h"
#include "engine/object/scene.h"
#include "foundation/lifetimes.h"

namespace morva {
namespace {

// Indexed by eScene's value, so both must keep the same order.
const std::vector<std::string> kSceneNames{"Initialize",   "FirstCheck", "Caution",         "Login",
                                           "ComWebAccess", "Title",      "CharacterSelect", "Game",
                                           "Island",       "Reconnect",  "IslandConnect",   "Empty",
                                           "ShopPurchase", "End"};

const auto placedSceneController = inScenes<SceneController>("Initialize");

bool needsToken(eScene scene) {
  return scene == eScene::Game || scene == eScene::IslandConnect || scene == eScene::ShopPurchase;
}

}  // namespace

const char* SceneTypeToName(eScene scene) { return kSceneNames.at(size_t(scene)).c_str(); }

void SceneController::onCreate() {
  Singleton::onCreate();
  object().setPersistent();
}

void SceneController::onStart() {
  StartScene = eScene::FirstCheck;
  ChangeScene(StartScene);
}

Task<> SceneController::refresh() {
  if (!refreshToken) co_return;
  try {
    co_await refreshToken();
  } catch (const std::exception&) {
    logException(std::current_exception(), "while the account's token was renewed");
  }
}

Task<Ref<InitializeScene>> SceneController::ChangeSceneAsync(eScene scene, CancelToken token) {
  const auto from = findAny<InitializeScene>();
  const bool isFromScene = bool(from);
  auto turn = co_await _changes.turn();
  token.throwIfCancelled();
  // The caller's scene vanished while this call waited, so another change ran first. If that one
  // led to the same scene, nothing is left to do; asking for the current scene while it still
  // stands loads it anew.
  if (isFromScene && !from && scene == CurrentScene) co_return nullptr;  // a second tap
  if (needsToken(scene)) co_await refresh();
  co_await loadScene(int(eScene::Empty));
  token.throwIfCancelled();
  co_await endOfFrame();  // the old scene's objects go with it
  collectUnused();
  endWhatWasReplaced();
  if (scene == eScene::CharacterSelect) oneLogin.end();
  co_await loadScene(int(scene));
  token.throwIfCancelled();

  auto script = findAny<InitializeScene>();
  if (!script) {
    logError("シーン初期化用のスクリプトが見つかりません:{} Scene:{}", SceneTypeToName(scene),
             activeScene());
    co_return nullptr;
  }
  OldScene = std::exchange(CurrentScene, scene);
  // The turn ends before the set-up, or a set-up that awaits the next change would wait for
  // itself.
  turn.end();
  co_await script->InitializeAsync();
  token.throwIfCancelled();
  co_return script;
}

}  // namespace morva
