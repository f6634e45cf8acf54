/*
 * Buys wares from the guild shop; the bag is read again after a yes, and also when no answer is
 * heard.
 */
#include "net/requests/guild_shop.h"

#include "net/deed.h"
#include "net/requests/bag.h"

namespace morva {

Settling<ResultPacket> RequestGuildShopBuy(Compressed<BuyGuildShopPacket> wares,
                                           CancelToken token) {
  return askAndSettle<ResultPacket>(PI_BuyGuildShop, wares, kPatience, std::move(token),
                                    ifGranted(SendItemList), SendItemList);
}

}  // namespace morva
