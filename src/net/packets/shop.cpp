/*
 * Instantiates Wire for the shop records; BuyItem and BuyItem2 differ in the width of num, so they
 * can't stand in for each other.
 */
#include "net/packets/shop.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<BuyItem>;
template struct Wire<ShopBuyPacket>;
template struct Wire<BuyItem2>;
template struct Wire<ShopBuyPacket2>;
template struct Wire<SellItem>;
template struct Wire<ShopSellPacket>;

}  // namespace morva
