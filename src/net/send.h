// Tells a server something: `send(PartyOnlyPacket{setting})`. It goes out at the end of the frame.
// False when there is no link; then nothing is sent.
#pragma once
#include "net/client_socket.h"

namespace morva {

/// What needs no answer. The compiler refuses a deed, whose outcome nobody would hear.
struct Sent {
  uint16 id;

  consteval Sent(PacketIdToClient itsId) : id(itsId) {
    if (isDeed(itsId)) throw "what comes of this has to be heard: askAndSettle";
  }
  constexpr operator uint16() const { return id; }
};

/// For a record that travels under several ids, or an id that says it all.
template <class Record = ZeroPacket>
bool send(Sent what, const Record& record = {}) {
  auto socket = ClientSocket::Instance();
  return socket && socket->SendPacket(what, record);
}

template <BearsId Record>
bool send(const Record& record) {
  return send(Record::id, record);
}

}  // namespace morva
