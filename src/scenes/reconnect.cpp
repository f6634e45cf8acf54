// Takes a player whose link broke back to where they were, without the title.
#include "bridge/account/account_data.h"
#include "bridge/connect_target.h"
#include "bridge/connection.h"
#include "engine/base/log.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "engine/ui/picture.h"
#include "foundation/initialize_scene.h"
#include "foundation/scene_controller.h"
#include "net/client_socket.h"
#include "net/requests/avatar.h"
#include "net/requests/login.h"
#include "scenes/title/title_display.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/servers.h"
#include "ui/ui_fade_screen_manager.h"

namespace morva {

using namespace NativeConnection;

class ReconnectScene : public InitializeScene {
 public:
  Task<bool> InitializeAsync() override;

 protected:
  void onCreate() override;

 private:
  enum ProgressValue : int32 {
    WaitEnd = 10,
    Connect = 30,
    Environment = 50,
    Customer = 70,
    Avatar = 90,
    End = 100
  };
  void reach(ProgressValue percent) { progress->amount = float(percent) / 100; }
  static Task<bool> link(CancelToken token);
  Task<bool> reconnect(CancelToken token);

  Ref<Label> message;
  Ref<Picture> progress, backPanel;
  Ref<SceneObject> logoAndGauge;
  MEMBERS(ReconnectScene, InitializeScene, message, progress, backPanel, logoAndGauge)
};

void ReconnectScene::onCreate() {
  constexpr Color kBlack{0, 0, 0, 1}, kWhite{1, 1, 1, 1}, kGrey{.75f, .75f, .75f, 1};
  TitleDisplay::Show(false);
  const bool fromIsland = reconnection().isIslandToGame;
  message->text = reconnection().comment;
  message->color = fromIsland ? kWhite : kBlack;
  backPanel->color = fromIsland ? kBlack : kGrey;
  logoAndGauge->setActive(!fromIsland);
}

Task<bool> ReconnectScene::InitializeAsync() {
  bool isBack = false;
  try {
    isBack = co_await reconnect(whileAlive());
  } catch (const std::exception&) {
    logException(std::current_exception(), "while the player was connected again");
  }
  reconnection().isIslandToGame = false;
  ChangeSceneWithFade(!isBack                              ? eScene::Title
                      : islandScene() == ISLAND_SCENE_GAME ? eScene::Game
                                                           : eScene::Island);
  co_return true;
}

/// To the last server, which may need a while to come back.
Task<bool> ReconnectScene::link(CancelToken token) {
  constexpr int kRetryCount = 5;
  constexpr double kPause = 5;
  const bool isIsland = islandScene() != ISLAND_SCENE_GAME;
  const auto server = LoadConnectAddress(isIsland);
  if (server.host.empty() || server.port == 0) co_return false;
  for (int i = 0; i < kRetryCount; ++i) {
    co_await StartConnectServer(server, isIsland);
    token.throwIfCancelled();
    if (GetLoginState() == eConnection::Connect) co_return true;
    if (GetLoginState() == eConnection::Disconnect) co_await seconds(kPause, token);
  }
  co_return false;
}

Task<bool> ReconnectScene::reconnect(CancelToken token) {
  constexpr double kBreath = .5, kToTellCharacters = 30;
  co_await seconds(kBreath, token);
  reach(WaitEnd);
  const int32 character = LoadConnectAvatarUuid();
  if (!reconnection().isAllowed || character == 0 || !co_await link(token)) co_return false;

  reach(Connect);
  customer().part<AccountAvatars>().catalog = nullptr;  // this server tells its own, unasked
  if (!co_await RequestServerEnvironmentAsync(token)) co_return false;
  reach(Environment);
  logInfo("Complete get Environment {}", clientSocket().environment.size());
  if (!co_await RequestCustomerLoginAsync(accountData().GoogleID, accountData().QuilmarToken,
                                          token))
    co_return false;
  co_await seconds(kBreath, token);
  reach(Customer);
  if (!co_await ToldAvatarCatalogAsync(kToTellCharacters, token)) co_return false;
  reach(Avatar);
  if (!co_await SendLoginRequest(character, token)) co_return false;
  reach(End);
  co_await seconds(kBreath, token);
  co_return true;
}

}  // namespace morva
