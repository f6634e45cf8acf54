#include "scenes/select/enter_world.h"

#include "bridge/connect_target.h"
#include "engine/base/log.h"
#include "engine/settings/preferences.h"
#include "foundation/scene_controller.h"
#include "foundation/setting.h"
#include "net/client_socket.h"
#include "net/requests/login.h"

namespace morva {

Task<eScene> enterWorld(int32 uuid) {
  NativeConnection::SaveConnectAvatarUuid(uuid);
  if (!co_await SendLoginRequest(uuid)) {
    logError("Network Error!");
    co_return eScene::End;
  }
  rememberPlayed(uuid);
  co_return eScene::Game;
}

Task<eScene> enterIsland(int32 uuid) {
  NativeConnection::SaveConnectAvatarUuid(uuid);
  clientSocket().Disconnect();
  co_return eScene::IslandConnect;
}

void rememberPlayed(int32 uuid) {
  NativeConnection::SaveConnectAvatarUuid(uuid);
  preferences().set(Setting::PREV_LOGIN_AVATAR_UUID, uuid);
}

}  // namespace morva
