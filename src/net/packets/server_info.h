// What is on in this world.
#pragma once
#include <vector>

#include "net/packets/packet_ids.h"
#include "net/packets/wire.h"

namespace morva {

constexpr PacketIdToClient PI_MesServerEventList{0xFFF5, kAnswered};
constexpr PacketIdToClient PI_MesServerFlagList{0xFFF6, kAnswered};

struct ServerInfomationUnitPacket {
  int32 eventID{};
};

/// The server's events (0xFFF5) or flags (0xFFF6) of now.
struct ServerInfomationArrayPacket {
  std::vector<ServerInfomationUnitPacket> array;
};

}  // namespace morva
