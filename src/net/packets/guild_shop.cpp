/*
 * Explicitly instantiates Wire for a shop purchase, plain and Compressed, and for points.
 */
#include "net/packets/guild_shop.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<BuyGuildShopPacket>;
template struct Wire<Compressed<BuyGuildShopPacket>>;
template struct Wire<PrivateGuildPointPacket>;

}  // namespace morva
