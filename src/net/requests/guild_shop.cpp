#include "net/requests/guild_shop.h"

#include "net/follow.h"
#include "net/requests/bag.h"

namespace morva {

Task<Reply<ResultPacket>> RequestGuildShopBuy(Compressed<BuyGuildShopPacket> wares,
                                              CancelToken token) {
  constexpr Patience kWait = 3;
  return askAndSettle<ResultPacket>(PI_BuyGuildShop, std::move(wares), kWait, std::move(token),
                                    ifGranted(SendItemList), SendItemList);
}

}  // namespace morva
