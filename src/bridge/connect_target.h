// Connects, and remembers where to and as whom, so that a lost player finds back.
#pragma once
#include <string>

#include "engine/task/task.h"

namespace morva {
struct ServerAddress;
enum class eConnection;
}  // namespace morva

namespace morva::NativeConnection {

/// True too when a link serves already. The server is remembered whether it answers or not.
Task<bool> StartConnectServer(ServerAddress server, bool island);
eConnection GetLoginState();
/// Of the world that the client is in; empty when the login server didn't name it.
std::string GetConnectionServerName();

/// The last server of the field or of the islands. Without a host when there was none.
ServerAddress LoadConnectAddress(bool island);
void SaveConnectAddress(const ServerAddress& server, bool island);

/// The world that the player left off in, by its place among those that the title offers.
void SaveLastWorld(int32 place, const std::string& name);

/// 0 when none has entered the world yet.
int32 LoadConnectAvatarUuid();
void SaveConnectAvatarUuid(int32 uuid);

/// An island that the player was let onto.
struct IslandLogin {
  int32 avatar = 0;  // whose it is
  int32 mode = 0;    // 1 edits one's own, 2 visits by invitation
  std::string pass;
  int32 customer = 0;  // the owner's account; not kept
};
IslandLogin LoadConnectIsland();
void SaveConnectIsland(const IslandLogin& island);

}  // namespace morva::NativeConnection
