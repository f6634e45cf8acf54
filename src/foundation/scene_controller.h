// Moves the game from one scene to the next.
#pragma once
#include <functional>

#include "engine/object/singleton.h"
#include "engine/task/queue.h"
#include "foundation/initialize_scene.h"

namespace morva {

/// In the order of the scenes' indexes.
enum class eScene : int32 {
  Initialize,
  FirstCheck,
  Caution,
  Login,
  ComWebAccess,
  Title,
  CharacterSelect,
  Game,
  Island,
  Reconnect,
  IslandConnect,
  Empty,
  ShopPurchase,
  End
};
const char* SceneTypeToName(eScene scene);

/// Lives in the first scene and outlives all others. Every change passes through the empty scene,
/// so that nothing of the old one is left when the new one loads.
class SceneController : public Singleton<SceneController> {
 public:
  /// Starts a change and doesn't wait for it.
  void ChangeScene(eScene scene) { ChangeSceneAsync(scene, whileAlive()); }
  /// Done when the scene has set itself up; gives its script, or none when it has none. Changes
  /// take turns until their scene is loaded: a scene may start the next one in its own set-up. One
  /// that is said twice happens once, and gives none the second time.
  Task<Ref<InitializeScene>> ChangeSceneAsync(eScene scene, CancelToken token);

  /// Renews the account's token before the scenes that need it. A failure is no obstacle: the
  /// server will refuse the token itself.
  std::function<Task<>()> refreshToken;

  /// While a scene sets itself up, CurrentScene names it already.
  eScene StartScene = eScene::Title, CurrentScene = eScene::Title, OldScene = eScene::Title;

 protected:
  void onCreate() override;
  void onStart() override;

 private:
  Task<> refresh();
  TaskQueue _changes;
  MEMBERS(SceneController, Singleton<SceneController>)
};

}  // namespace morva
