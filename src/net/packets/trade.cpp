/*
 * Gives the trade records their wire code, compiled once beside their header.
 */
#include "net/packets/trade.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<TradeInvitePacketRes>;
template struct Wire<TradeRequestPacketRes>;
template struct Wire<TradeItemListPacket>;
template struct Wire<TradeFinalDecidePacketRes>;

}  // namespace morva
