// A character enters the world.
#pragma once
#include "net/client_socket.h"

namespace morva {

void SendLoginRequest(ClientSocket& socket, int32 avatarUUID);
void SendCreateAvatarStart(ClientSocket& socket);

}  // namespace morva
