#include "scenes/game/game_scene.h"

#include "audio/bgm_manager.h"
#include "bridge/connection.h"
#include "engine/base/log.h"
#include "engine/object/world.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "island/things/island_layout.h"
#include "net/client_socket.h"
#include "presentation/script/stamp_card.h"
#include "scenes/game/frame.h"
#include "scenes/game/set_up.h"
#include "scenes/game/where.h"
#include "scenes/island/enter_island.h"
#include "ui/in_app/direct_shop.h"
#include "ui/in_app/in_app_create.h"
#include "ui/reconnect.h"
#include "ui/ui_fade_screen_manager.h"

namespace morva {

Ref<GameScene> GameScene::Instance() { return findAny<GameScene>(); }

Task<bool> GameScene::InitializeAsync() {
  bool isReady = false;
  try {
    isReady = co_await setUpField(whileAlive());
  } catch (const std::exception&) {  // trying again would lead here again
    logException(std::current_exception(), "while the field was set up");
    ChangeSceneWithFade(eScene::End);
    co_return false;
  }
  if (!isReady && isHere(ISLAND)) {
    InAppCreateSystemConfirmWindow(
        NativeConnection::IsNetworkError() ? "communi_error"_text : "timeouted_signal"_text, "ok",
        [] { ChangeSceneWithFade(eScene::Title); });
    co_return false;
  }
  if (!isReady) clientSocket().SetError();  // the first frame leads to the Reconnect scene
  isEndInitialize = true;
  co_return isReady;
}

bool GameScene::goBack() {
  const auto card = StampManager::Instance();
  if (!card) return goBackOnIsland();
  card->pressNext();  // a full one has more to say
  return true;
}

/// What has no answer by then waits for the next visit.
Task<> GameScene::farewell() {
  constexpr double kLongest = 5;
  const auto saving = IslandLayout::save();
  co_await until([&] { return saving.done(); }, kLongest);
}

void GameScene::onStep() {
  if (!isEndInitialize) return;
  if (NativeConnection::IsNetworkError()) {
    if (isDirectShopOpen()) return;  // the way back would close it
    isEndInitialize = false;
    NativeConnection::reconnectAfterLoss();
  } else {
    passFrame();
  }
}

/// The phone may end the game before another frame comes: what the player has built and arranged
/// leaves now.
void GameScene::onPause() {
  keepCameraPlace();
  IslandLayout::save();
  if (const auto shortcuts = ShortCutManager::Instance()) shortcuts->saveArranged();
  clientSocket().Tcp().flush();  // the last frame's end may have said something, too
}

void GameScene::onResume(double secondsAway) {
  if (isEndInitialize) countAway(secondsAway);
}

void GameScene::onDestroy() {
  logInfo("--- GameScene Destroy");
  leaveField();
  auto* socket = ClientSocket::Instance().get();
  if (socket && !NativeConnection::takeLinkAlong()) socket->Disconnect();
  if (auto* music = BGMManager::Instance().get()) music->Stop();
}

}  // namespace morva
