#include "net/on.h"

#include <stdexcept>

namespace morva {

constinit ReceiveTable gameHandlers{}, loginHandlers{};

namespace {

template <class Id>
void add(ReceiveTable& table, Id id, const Handler& handler) {
  if (table[id]) throw std::logic_error("two handlers for " + nameOf(id));
  table[id] = &handler;
}

}  // namespace

void detail::listen(PacketIdToClient id, const Handler& handler) { add(gameHandlers, id, handler); }
void detail::listen(PacketIdToLogin id, const Handler& handler) { add(loginHandlers, id, handler); }

}  // namespace morva
