// What the player says in a trade with another one. How it goes on stands in Trade.
#pragma once
#include "engine/task/cancel.h"
#include "net/packets/trade.h"

namespace morva {

void SendTradeInvite(int32 partner);
void SendTradeAccept();
/// From now on it is up to the other whether the player gives these things and this money.
void SendTradeDecision(TradeItemListPacket offer);
/// The player agrees to what both give. The answer comes once the other has, too; it never does
/// when the trade is cancelled.
void SendTradeFinalDecision(CancelToken token);
void SendTradeCancel();

}  // namespace morva
