/*
 * Turns a packet number into readable text, looking it up in the table for its own direction, to
 * the client or to the login server.
 */
#include "net/packets/packet_ids.h"

#include <fmt/format.h>

#include <algorithm>

namespace morva {
namespace {

template <class Id>
std::string nameAmong(std::span<const NamedId<Id>> all, Id id) {
  const auto found = std::ranges::find(all, id, &NamedId<Id>::id);
  // An unlisted number is written in hex, padded to six characters with the 0x: 0x121 gives
  // "0x0121".
  return found == all.end() ? fmt::format("{:#06x}", id.number) : std::string(found->name);
}

}  // namespace

std::string nameOf(PacketIdToClient id) { return nameAmong(gameIds(), id); }
std::string nameOf(PacketIdToLogin id) { return nameAmong(loginIds(), id); }

}  // namespace morva
