// The records that many features share: nothing, one value, or how a request ended.
#pragma once
#include "net/packets/packet_ids.h"
#include "net/packets/wire.h"

namespace morva {

/// The body of what needs no word beside its id.
struct ZeroPacket {};

struct PacketInt {
  int32 value{};
};

struct PacketString {
  std::string value;
};

/// The answer to most requests: 0 is success unless the request says otherwise.
struct ResultPacket {
  int8 result{};
};

/// An entry in the box of premium items. Sent as 0x5001, 0x8500.
struct Primal {
  Little<int64> billingid;
};

struct PrimalArray {
  std::vector<Primal> array;
};

}  // namespace morva
