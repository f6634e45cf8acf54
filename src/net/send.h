// Tells a server something: `send(PartyOnlyPacket{setting})`. It goes out at the end of the frame.
// False when there is no link; then nothing is sent.
#pragma once
#include "net/client_socket.h"

namespace morva {

template <BearsId Record>
bool send(const Record& record) {
  return clientSocket().SendPacket(Record::id, record);
}

/// For a record that travels under several ids.
template <class Id, class Record>
  requires std::is_enum_v<Id>
bool send(Id id, const Record& record) {
  return clientSocket().SendPacket(id, record);
}

/// The id says it all.
template <class Id>
  requires std::is_enum_v<Id>
bool send(Id id) {
  return clientSocket().SendZeroPacket(id);
}

}  // namespace morva
