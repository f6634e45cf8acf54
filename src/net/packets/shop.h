// Buying from shops and selling to them.
#pragma once
#include "net/packets/basic.h"

namespace morva {

struct BuyItem {
  int32 itemid{};
  int8 num{};
};

/// The player buys. Sent as 0x2100.
struct ShopBuyPacket {
  std::vector<BuyItem> array;
};

struct BuyItem2 {
  int32 itemid{};
  int32 num{};
};

/// The player buys, and more than a hundred at once. Sent as 0x2104.
struct ShopBuyPacket2 {
  std::vector<BuyItem2> array;
};

struct SellItem {
  int32 itemuuid{};
  int8 num{};
};

/// The player sells. Sent as 0x2101.
struct ShopSellPacket {
  std::vector<SellItem> array;
};

}  // namespace morva
