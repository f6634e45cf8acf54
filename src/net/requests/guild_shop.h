// What the player buys for guild points. The server tells how many are left.
#pragma once
#include "net/deed.h"
#include "net/packets/guild_shop.h"

namespace morva {

Settling<ResultPacket> RequestGuildShopBuy(Compressed<BuyGuildShopPacket> wares,
                                           CancelToken token = {});

}  // namespace morva
