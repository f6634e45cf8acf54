#include "net/on.h"

#include <stdexcept>

namespace morva {

constinit ReceiveTable gameHandlers{}, loginHandlers{};

namespace {

void add(ReceiveTable& table, uint16 id, Receive receive, const std::string& name) {
  if (table[id]) throw std::logic_error("two handlers for " + name);
  table[id] = receive;
}

}  // namespace

void detail::listen(PacketIdToClient id, Receive receive) {
  add(gameHandlers, id, receive, nameOf(id));
}
void detail::listen(PacketIdToLogin id, Receive receive) {
  add(loginHandlers, id, receive, fmt::format("{} of the login server", int(id)));
}

}  // namespace morva
