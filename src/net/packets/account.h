// Who is who, and what an account takes along to another device.
#pragma once
#include "net/packets/basic.h"

namespace morva {

/// One character, pet or plant, which the id tells: the body of some fifty requests, and of a few
/// notices (0x2089, 0x20B1, 0x2511, 0x2512, 0x4014).
struct AvatarUuidPacket {
  int32 uuid{};
};

/// The owner of a stall. Sent as 0x2412, 0x2420.
struct CustomerUuidPacket {
  int32 customeruuid{};
};

/// A step of the move to another device. Sent as 0xF010, 0xF011, 0xF012.
struct MigrationPacket {
  std::string distribution_code;
  Secret<std::string> migration_code;
};

/// Received as 0xF010, 0xF011, 0xF012.
struct MigrationResultPacket {
  ResultPacket result;
  std::string errortext;
};

/// What the client keeps on the server. Sent as 0x6001, received as 0x6002.
struct ClientDataPacket {
  Bytes value;
};

}  // namespace morva
