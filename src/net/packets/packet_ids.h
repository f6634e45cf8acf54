// What a frame is about: the 16-bit ids of both connections, and their names for the log.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva {

enum PacketIdToClient : uint16 {
#define ID(name, value) name = value,
#include "net/packets/packet_ids.inc"
#undef ID
};

enum PacketIdToLogin : uint16 {
  LCPI_ServerList = 1,
  LCPI_ServerNotice = 2,
};

/// The id's own name, or its number when it has none.
std::string nameOf(PacketIdToClient id);
std::string nameOf(PacketIdToLogin id);

}  // namespace morva
