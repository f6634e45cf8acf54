// Takes a player whose link broke back to where they were, without the title.
#include "bridge/avatar_catalog.h"
#include "bridge/connect_target.h"
#include "bridge/connection.h"
#include "bridge/log_in.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "engine/ui/picture.h"
#include "foundation/initialize_scene.h"
#include "foundation/lifetimes.h"
#include "foundation/scene_controller.h"
#include "foundation/screen_signals.h"
#include "island/visit/enter.h"
#include "net/requests/avatar.h"
#include "net/requests/login.h"
#include "scenes/title/title_display.h"
#include "scenes/title/up_to_date.h"
#include "state/area.h"
#include "state/customer.h"
#include "ui/ui_fade_screen_manager.h"

namespace morva {

using namespace NativeConnection;

constexpr double kBreath = .5;  // seconds, to read how far it has come

class ReconnectScene : public InitializeScene {
 public:
  Task<bool> InitializeAsync() override;

 protected:
  void onCreate() override;
  void onDestroy() override { screenSignals().waitingAside(false); }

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
  Task<bool> reconnect(CancelToken token);
  Task<bool> enter(LogIn way, CancelToken token);

  Ref<Label> message;
  Ref<Picture> progress, backPanel;
  Ref<SceneObject> logoAndGauge;
  MEMBERS(ReconnectScene, InitializeScene, message, progress, backPanel, logoAndGauge)
};

void ReconnectScene::onCreate() {
  constexpr Color kBlack{0, 0, 0, 1}, kWhite{1, 1, 1, 1}, kGrey{.75f, .75f, .75f, 1};
  TitleDisplay::Show(false);
  const bool fromIsland = reconnection().isIslandToGame;
  if (fromIsland) islandScene() = ISLAND_SCENE_GAME;
  message->text = reconnection().comment;
  message->color = fromIsland ? kWhite : kBlack;
  backPanel->color = fromIsland ? kBlack : kGrey;
  logoAndGauge->setActive(!fromIsland);
  if (!fromIsland) screenSignals().waitingAside(true);
}

Task<bool> ReconnectScene::InitializeAsync() {
  bool isBack = false;
  try {
    isBack = co_await reconnect(whileAlive());
  } catch (const std::exception&) {
    logException(std::current_exception(), "while the player was connected again");
  }
  reconnection().isIslandToGame = reconnection().isAfterLoss = false;
  if (!isBack) customer().part<ForcedAreas>().toGuildHome = nullptr;  // the way there has failed
  ChangeSceneWithFade(!isBack                              ? eScene::Title
                      : islandScene() == ISLAND_SCENE_GAME ? eScene::Game
                                                           : eScene::Island);
  co_return true;
}

/// To the last server, which may need a while to come back, or to forget the lost link. The new one
/// may break on the way, too; any other refusal is final.
Task<bool> ReconnectScene::reconnect(CancelToken token) {
  constexpr int kAttempts = 5;
  constexpr double kPause = 5, kUntilGivenUp = 30, kUntilForgotten = 60;
  co_await seconds(kBreath, token);
  reach(WaitEnd);
  const bool isIsland = islandScene() != ISLAND_SCENE_GAME;
  LogIn way{.server = LoadConnectAddress(isIsland), .island = isIsland};
  way.reached = [this](LogInStep step) {
    reach(step == LogInStep::Linked        ? Connect
          : step == LogInStep::Environment ? Environment
                                           : Customer);
  };
  if (!reconnection().isAllowed || LoadConnectAvatarUuid() == 0 || way.server.host.empty() ||
      way.server.port == 0)
    co_return false;
  if (LoadConnectAvatarUuid() != customer().loginAvatarUuid) oneLogin.end();
  const double begin = clock().frameTime();
  double patience = kUntilGivenUp;
  for (int failures = 0; failures < kAttempts;) {
    if (co_await enter(way, token)) co_return true;
    const bool isStillThere = GetLoginState() == eConnection::LogionDouble;
    if (!isStillThere && !IsNetworkError()) break;
    if (isStillThere) patience = kUntilForgotten;  // the network may fail once more meanwhile
    if (clock().frameTime() - begin >= patience) break;
    failures += !isStillThere;
    co_await seconds(kPause, token);
  }
  co_return false;
}

Task<bool> ReconnectScene::enter(LogIn way, CancelToken token) {
  constexpr double kLookHolds = 600;  // a link may be lost again and again
  if (!co_await LogInAsync(way, token)) co_return false;
  // Who only walks home from their island goes on as they are. The title fetches new data.
  if (reconnection().isAfterLoss && co_await hasNewData(kLookHolds, token)) co_return false;
  co_await seconds(kBreath, token);
  if (!co_await ToldAvatarCatalogAsync(30, token)) co_return false;
  reach(Avatar);
  if (!co_await SendLoginRequest(LoadConnectAvatarUuid(), token)) co_return false;
  reach(End);
  co_await seconds(kBreath, token);
  constexpr double kToEnter = 30;
  co_return !way.island ||
      co_await islandLogin(LoadConnectIsland(), token, kToEnter) == Passage::Granted;
}

}  // namespace morva
