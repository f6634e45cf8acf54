#include "net/requests/login.h"

#include "net/packets/login.h"
#include "state/customer.h"

namespace morva {

void SendLoginRequest(ClientSocket& socket, int32 avatarUUID) {
  if (socket.ConnectStatus == eConnection::LoginWait) return;
  customer().Init();
  customer().loginAvatarUuid = avatarUUID;
  if (socket.SendPacket(PI_LoginRequest, LoginRequestPacket{avatarUUID}))
    socket.ConnectStatus = eConnection::LoginWait;
}

void SendCreateAvatarStart(ClientSocket& socket) { socket.SendZeroPacket(PI_CreateAvatarStart); }

}  // namespace morva
