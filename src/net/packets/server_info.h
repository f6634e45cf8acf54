// What is on in this world.
#pragma once
#include <vector>

#include "net/packets/wire.h"

namespace morva {

struct ServerInfomationUnitPacket {
  int32 eventID{};
};

/// The server's events (0xFFF5) or flags (0xFFF6) of now.
struct ServerInfomationArrayPacket {
  std::vector<ServerInfomationUnitPacket> array;
};

}  // namespace morva
