/*
 * Logs the player in to an island, and changes scenes between field and islands. ownIslandLogin
 * fills in the player's own data and goes through islandLogin, which records the owner, the login
 * and the kind of island scene.
 */
#include "bridge/island.h"

#include "bridge/connection.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "net/requests/island.h"
#include "state/customer.h"
#include "state/island.h"
#include "ui/ui_fade_screen_manager.h"

namespace morva::NativeConnection {

Task<bool> islandLogin(IslandLogin island, CancelToken token) {
  // Nothing is recorded until the server agrees, so a refusal leaves the former island's data as
  // they were.
  if (!co_await SendIslandLogin(island.avatar, int16(island.mode), island.pass, token))
    co_return false;
  customer().part<IslandState>().owner = island.avatar;
  SaveConnectIsland(island);
  // Edit mode decides first, then the owner: in mode 2 the player's own avatar gives MYINVIT,
  // another's INVIT.
  islandScene() = island.mode == LOGIN_MODE_EDIT                ? ISLAND_SCENE_EDIT
                  : island.avatar == customer().loginAvatarUuid ? ISLAND_SCENE_MYINVIT
                                                                : ISLAND_SCENE_INVIT;
  co_return true;
}

Task<bool> ownIslandLogin(IslandMode mode, CancelToken token) {
  const auto& settings = customer().part<IslandState>().settings;
  co_return co_await islandLogin({.avatar = customer().loginAvatarUuid,
                                  .mode = mode,
                                  .pass = settings ? std::string(settings->password) : ""},
                                 token);
}

void goToField() {
  // The Reconnect scene reads these when it begins, so they are set before the change.
  reconnection().comment = getRString("reconnecting_to_game");
  reconnection().isIslandToGame = true;
  ChangeSceneWithFade(eScene::Reconnect);
}

void goToIslands() { ChangeSceneWithFade(eScene::IslandConnect); }

}  // namespace morva::NativeConnection
