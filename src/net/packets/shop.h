// Buying from shops and selling to them.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_ShopBuy{0x2100, kOneAtATime};
constexpr PacketIdToClient PI_ShopSell{0x2101, kOneAtATime};
constexpr PacketIdToClient PI_ShopBuy2{0x2104, kOneAtATime};
constexpr PacketIdToClient PI_ShopSell2{0x2105, kAnswered};

struct BuyItem {
  int32 itemid{};
  int8 num{};
};

/// The player buys. Sent.
struct ShopBuyPacket {
  static constexpr auto id = PI_ShopBuy;
  std::vector<BuyItem> array;
};

struct BuyItem2 {
  int32 itemid{};
  int32 num{};
};

/// The player buys, and more than a hundred at once. Sent.
struct ShopBuyPacket2 {
  static constexpr auto id = PI_ShopBuy2;
  std::vector<BuyItem2> array;
};

struct SellItem {
  int32 itemuuid{};
  int8 num{};
};

/// The player sells. Sent.
struct ShopSellPacket {
  static constexpr auto id = PI_ShopSell;
  std::vector<SellItem> array;
};

}  // namespace morva
