// What the player buys and sells. The purse follows the server's answer.
#pragma once
#include "net/deed.h"
#include "net/packets/shop.h"

namespace morva {

Settling<ResultPacket> RequestShopBuy(std::vector<BuyItem2> wares, int32 cost,
                                      CancelToken token = {});
Settling<ResultPacket> RequestShopSell(ShopSellPacket goods, int32 gain, CancelToken token = {});

}  // namespace morva
