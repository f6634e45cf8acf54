#include "net/requests/guild_shop.h"

namespace morva {

Task<Reply<ResultPacket>> RequestGuildShopBuy(Compressed<BuyGuildShopPacket> wares,
                                              CancelToken token) {
  constexpr Patience kWait = 3;
  return ask<ResultPacket>(PI_BuyGuildShop, std::move(wares), kWait, std::move(token));
}

}  // namespace morva
