// Tells a server something: `send(PartyOnlyPacket{setting})`. It goes out at the end of the frame.
// False when there is no link; then nothing is sent.
#pragma once
#include "net/client_socket.h"

namespace morva {

/// For a record that travels under several ids, or an id that says it all.
template <class Record = ZeroPacket>
bool send(PacketIdToClient id, const Record& record = {}) {
  auto socket = ClientSocket::Instance();
  return socket && socket->SendPacket(id, record);
}

template <BearsId Record>
bool send(const Record& record) {
  return send(Record::id, record);
}

}  // namespace morva
