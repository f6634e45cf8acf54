// The guild's shop, where its members spend points.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_PrivateGuildPoint{0x20C7, kAnswered};
constexpr PacketIdToClient PI_BuyGuildShop{0x20C8, kOneAtATime};

/// Something that the player buys from the guild's shop. Sent in lists as 0x20C8.
struct BuyGuildShopPacket {
  int32 itemID{};
  int32 num{};
};

struct PrivateGuildPointPacket {
  int32 value{};
};

}  // namespace morva
