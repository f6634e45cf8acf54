#include "net/on.h"

#include <stdexcept>

namespace morva {

constinit ReceiveTable gameHandlers{}, loginHandlers{};

namespace {

template <class Id>
void add(ReceiveTable& table, Id id, Receive receive) {
  if (table[id]) throw std::logic_error("two handlers for " + nameOf(id));
  table[id] = receive;
}

}  // namespace

void detail::listen(PacketIdToClient id, Receive receive) { add(gameHandlers, id, receive); }
void detail::listen(PacketIdToLogin id, Receive receive) { add(loginHandlers, id, receive); }

}  // namespace morva
