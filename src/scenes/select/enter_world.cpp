/*
 * Stores the chosen character as the one to connect with, then either logs in with it or drops the
 * connection for the islands, and returns the next scene.
 */
#include "scenes/select/enter_world.h"

#include "bridge/connect_target.h"
#include "engine/base/log.h"
#include "features/account_ban/account_ban.h"
#include "foundation/scene_controller.h"
#include "net/client_socket.h"
#include "net/requests/login.h"

namespace morva {

Task<eScene> enterWorld(int32 uuid) {
  NativeConnection::SaveConnectAvatarUuid(uuid);
  if (!co_await SendLoginRequest(uuid)) {
    logError("Network Error!");
    co_return eScene::End;
  }
  co_return eScene::Game;
}

Task<eScene> enterIsland(int32 uuid) {
  NativeConnection::SaveConnectAvatarUuid(uuid);
  NativeConnection::forgetBan();  // of who played before: only the field forgets it by itself
  clientSocket().Disconnect();
  co_return eScene::IslandConnect;
}

}  // namespace morva
