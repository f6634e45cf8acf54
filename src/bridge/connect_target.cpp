/*
 * Opens the link to a login or game server and stores what is needed to come back: the addresses,
 * the last world, the character and the island login. The island's pass goes through the secrets
 * functions, the rest into the preferences. Questions about the present link are put to the socket
 * and have an answer even when there is none.
 */
#include "bridge/connect_target.h"

#include "engine/base/log.h"
#include "engine/settings/preferences.h"
#include "foundation/secrets.h"
#include "foundation/setting.h"
#include "net/client_socket.h"
#include "net/packets/login.h"
#include "state/servers.h"

namespace morva::NativeConnection {
namespace {

// Two sets of keys, so that going to an island doesn't overwrite the field's address, which is
// needed for the way back.
struct Keys {
  const char *address, *port;
} constexpr kField{"ConnectAddressKey", "ConnectPortKey"},
    kIsland{"ConnectIslandAddressKey", "ConnectIslandPortKey"};

constexpr const char *CONNECT_AVATAR_KEY = "ConnectAvatarKey",
                     *CONNECT_ISLAND_AVATAR_KEY = "ConnectIslandAvatarKey",
                     *CONNECT_ISLAND_PASS_KEY = "ConnectIslandPassKey",
                     *CONNECT_ISLAND_MODE_KEY = "ConnectIslandModeKey";

}  // namespace

Task<bool> StartConnectServer(ServerAddress server, bool island) {
  if (server.host.empty()) {
    logError("there is no address to connect to");
    co_return false;
  }
  SaveConnectAddress(server, island);
  // What kind of server it is follows from the address alone: whatever differs from the login
  // server's counts as a game server.
  const bool isLogin = server == servers().login();
  co_return co_await clientSocket().startConnectServer(
      server.host, server.port, isLogin ? ClientSocket::LOGIN_SERVER : ClientSocket::GAME_SERVER);
}

eConnection GetLoginState() {
  // Without a socket the state is Non, which IsNetworkError doesn't count as a broken line.
  auto socket = ClientSocket::Instance();
  return socket ? socket->ConnectStatus : eConnection::Non;
}

std::string GetConnectionServerName() {
  auto socket = ClientSocket::Instance();
  if (!socket || !socket->serverList) return "";
  for (const auto& world : socket->serverList->array)
    if (world.hostname == socket->ServerIP() && world.port == socket->ServerPort())
      return world.servername;
  return "";
}

ServerAddress LoadConnectAddress(bool island) {
  const auto& keys = island ? kIsland : kField;
  // An empty host and port 0 stand for nothing stored; StartConnectServer turns an empty host
  // away.
  return {preferences().get(keys.address, ""), preferences().get(keys.port, 0)};
}
void SaveConnectAddress(const ServerAddress& server, bool island) {
  const auto& keys = island ? kIsland : kField;
  preferences().set(keys.address, server.host);
  preferences().set(keys.port, server.port);
}

void SaveLastWorld(int32 place, const std::string& name) {
  preferences().set(Setting::PREV_LOGIN_SERVER, place);
  preferences().set(Setting::PREV_LOGIN_SERVER_NAME, name);
  // The other setters here only set their values; this one also calls save().
  preferences().save();
}

int32 LoadConnectAvatarUuid() { return preferences().get(CONNECT_AVATAR_KEY, 0); }
void SaveConnectAvatarUuid(int32 uuid) { preferences().set(CONNECT_AVATAR_KEY, uuid); }

IslandLogin LoadConnectIsland() {
  // The values follow the order of the fields in IslandLogin: avatar, mode, pass. The customer
  // isn't stored and stays 0.
  return {preferences().get(CONNECT_ISLAND_AVATAR_KEY, 0),
          preferences().get(CONNECT_ISLAND_MODE_KEY, 0), secret(CONNECT_ISLAND_PASS_KEY)};
}
void SaveConnectIsland(const IslandLogin& island) {
  preferences().set(CONNECT_ISLAND_AVATAR_KEY, island.avatar);
  preferences().set(CONNECT_ISLAND_MODE_KEY, island.mode);
  setSecret(CONNECT_ISLAND_PASS_KEY, island.pass);
}

}  // namespace morva::NativeConnection
