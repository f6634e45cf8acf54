#include "ui/reconnect.h"

#include "bridge/connection.h"
#include "bridge/download.h"
#include "engine/object/scene.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "net/client_socket.h"
#include "ui/in_app/direct_shop.h"
#include "ui/ui_fade_screen_manager.h"

namespace morva {
namespace {

/// The servers give up a player who turned to something else for too long. Scenes that live by the
/// link end by themselves then, all others stand as they were left. After an hour the title begins
/// anew: there may be news, and other data.
class LongAbsence : public Component {
  void onCreate() override { object().setPersistent(); }
  void onResume(double secondsAway) override {
    constexpr double kUpToDate = 3600;
    auto controller = SceneController::Instance();
    if (secondsAway <= NativeConnection::kGlance || !controller) return;
    NativeConnection::reconnection().isAfterLoss = true;
    clientSocket().SetError();  // seen by the next scene, too, if the player is on the way there
    if (isDirectShopOpen()) return;  // the game goes on from there once it is closed
    const auto scene = controller->CurrentScene;
    if (scene == eScene::Game || scene == eScene::Island)
      NativeConnection::reconnectAfterLoss();
    else if (scene == eScene::Title && secondsAway > kUpToDate &&
             NativeConnection::httpState() != NativeConnection::HTTP_STATE_DOWNLOADING)
      ChangeSceneWithFade(eScene::FirstCheck);
  }
  MEMBERS(LongAbsence, Component)
};
const auto placedLongAbsence = inScenes<LongAbsence>("Initialize");

}  // namespace

namespace NativeConnection {

void reconnectAfterLoss() {
  reconnection().isAfterLoss = true;
  auto& comment = reconnection().comment = getRString("conect_is_cuted");
  if (reconnection().isAllowed) comment += "\n" + getRString("reconnecting_to_game");
  ChangeSceneWithFade(eScene::Reconnect);
}

void comeBack() {
  reconnection().comment = getRString("reconnecting_to_game");
  ChangeSceneWithFade(eScene::Reconnect);
}

void enterAnew() {
  clientSocket().Disconnect();
  islandScene() = ISLAND_SCENE_GAME;
  comeBack();
}

}  // namespace NativeConnection
}  // namespace morva
