/*
 * Enters handlers into the table for their kind of id, which the overloads of listen choose by the
 * id's type.
 */
#include "net/on.h"

#include "engine/base/refuse_to_start.h"

namespace morva {

// Handlers enter themselves while constants of other files are initialized, in no fixed order
// between files. constinit has the tables ready before that, so no entry is lost to a later
// initialization.
constinit ReceiveTable gameHandlers{}, loginHandlers{};

namespace {

template <class Id>
void add(ReceiveTable& table, Id id, const Handler& handler) {
  if (table[id])
    refuseToStart("two handlers for {}: {} and {}", nameOf(id), table[id]->name, handler.name);
  table[id] = &handler;
}

}  // namespace

void detail::listen(PacketIdToClient id, const Handler& handler) { add(gameHandlers, id, handler); }
void detail::listen(PacketIdToLogin id, const Handler& handler) { add(loginHandlers, id, handler); }

}  // namespace morva
