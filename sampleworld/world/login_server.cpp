/*
 * Answers a request for the server list with the worlds given at construction; other packets get
 * no answer here. The protocol server beneath it does the rest.
 */
#include "sampleworld/world/login_server.h"

#include "net/packets/packet_ids.h"

namespace morva::sample {

LoginServer::LoginServer(std::vector<ServerInfomationPacket> worlds)
    : ProtocolServer("login server", 2, _ownTurn), _worlds(std::move(worlds)) {
  // Waits for the body, when the mutex and the worlds exist.
  begin();
}

void LoginServer::answer(Guest& guest, uint16 id, ByteView) {
  if (id == LCPI_ServerList)
    guest.send(LCPI_ServerList, ServerListPacketRes{.result = {0}, .array = _worlds});
}

std::string LoginServer::messageName(uint16 id) const { return nameOf(PacketIdToLogin(id)); }

}  // namespace morva::sample
