/*
 * Passes the party display setting on to the server as it is given.
 */
#include "bridge/party.h"

#include "net/client_socket.h"
#include "net/packets/area.h"

namespace morva::NativeConnection {

void SendDrawPartySettings(int32 setting) {
  clientSocket().SendPacket(PI_PartyOnly, PartyOnlyPacket{setting});
}

}  // namespace morva::NativeConnection
