/*
 * Holds what one scene leaves for the next about the link. It all lies in one value per login, and
 * callers change the island scene and the reconnection through the references they get.
 */
#include "bridge/connection.h"

#include "bridge/connect_target.h"
#include "foundation/lifetimes.h"
#include "net/client_socket.h"

namespace morva {
namespace {

struct Session {
  NativeConnection::ISLAND_SCENE island = NativeConnection::ISLAND_SCENE_GAME;
  NativeConnection::Reconnection reconnection;
  bool keepsLink = false;
};
PerLogin<Session> session;

}  // namespace

namespace NativeConnection {

bool IsNetworkError() {
  const auto state = GetLoginState();
  return state == eConnection::Disconnect || state == eConnection::Error;
}

ISLAND_SCENE& islandScene() { return session->island; }
Reconnection& reconnection() { return session->reconnection; }

// Reads and clears in one step, so that one keepLinkForNextScene() serves one question.
bool takeLinkAlong() { return std::exchange(session->keepsLink, false); }
void keepLinkForNextScene() { session->keepsLink = true; }

}  // namespace NativeConnection
}  // namespace morva
