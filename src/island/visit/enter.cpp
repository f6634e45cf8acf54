#include "island/visit/enter.h"

#include "bridge/connection.h"
#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "island/things/island_layout.h"
#include "net/packets/island.h"
#include "net/requests/island.h"
#include "state/customer.h"
#include "state/island.h"
#include "ui/reconnect.h"
#include "ui/ui_fade_screen_manager.h"

namespace morva::NativeConnection {
namespace {

PerLogin<std::optional<IslandLogin>> goal;

Task<eScene> goOntoIsland() {
  co_await IslandLayout::sendKept();
  if (SceneController::Instance()->CurrentScene == eScene::Island) keepLinkForNextScene();
  co_return eScene::Island;
}

void standOnIsland(const IslandLogin& island) {
  auto& owner = customer().part<IslandState>().owner;
  if (owner.avatar != island.avatar) owner = {island.avatar, island.customer};
  SaveConnectIsland(island);
  islandScene() = island.mode == LOGIN_MODE_EDIT                ? ISLAND_SCENE_EDIT
                  : island.avatar == customer().loginAvatarUuid ? ISLAND_SCENE_MYINVIT
                                                                : ISLAND_SCENE_INVIT;
  ChangeSceneWithFade(goOntoIsland);
}

}  // namespace

Task<bool> islandLogin(IslandLogin island, CancelToken token, double patience) {
  co_await IslandLayout::saveAloud(token);
  co_return co_await SendIslandLogin(
      {island.avatar, int16(island.mode), island.pass}, [island] { standOnIsland(island); },
      patience, token);
}

Task<bool> ownIslandLogin(IslandMode mode, CancelToken token) {
  const auto& settings = customer().part<IslandState>().settings;
  co_return co_await islandLogin({.avatar = customer().loginAvatarUuid,
                                  .mode = mode,
                                  .pass = settings ? std::string(settings->password) : ""},
                                 token);
}

Task<bool> moveToIsland(int32 number, CancelToken token) {
  co_await IslandLayout::saveAloud(token);
  co_return co_await SendIslandMove(number, [] { ChangeSceneWithFade(goOntoIsland); }, token);
}

void goToField() {
  reconnection().isIslandToGame = true;
  comeBack();
}

void goToIslands() { ChangeSceneWithFade(eScene::IslandConnect); }
void goToIslandOf(IslandLogin island) {
  *goal = std::move(island);
  goToIslands();
}
std::optional<IslandLogin> takeIslandGoal() { return std::exchange(*goal, std::nullopt); }

}  // namespace morva::NativeConnection
