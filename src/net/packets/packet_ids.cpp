#include "net/packets/packet_ids.h"

#include <fmt/format.h>

namespace morva {

std::string nameOf(PacketIdToClient id) {
  switch (id) {
#define ID(name, value) \
  case name:            \
    return #name;
#include "net/packets/packet_ids.inc"
#undef ID
  }
  return fmt::format("{:#06x}", uint16(id));
}

std::string nameOf(PacketIdToLogin id) {
  switch (id) {
    case LCPI_ServerList:
      return "LCPI_ServerList";
    case LCPI_ServerNotice:
      return "LCPI_ServerNotice";
  }
  return fmt::format("{:#06x}", uint16(id));
}

}  // namespace morva
