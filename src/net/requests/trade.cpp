#include "net/requests/trade.h"

#include "net/packets/friend.h"
#include "net/packets/trade.h"
#include "net/send.h"
#include "state/customer.h"
#include "state/trade.h"

namespace morva {
namespace {

Trade& ownTrade() { return customer().part<Trade>(); }

}  // namespace

void SendTradeInvite(int32 partner) {
  ownTrade().begin(partner, Trade::ST_INVITE, Trade::ST_REQUEST);
  send(PI_TradeInvite, PlayerUuidPacket{partner});
}

void SendTradeAccept() { send(PI_TradeAccept, PlayerUuidPacket{ownTrade().targetuuid}); }

void SendTradeDecision(TradeItemListPacket offer) {
  ownTrade().own.offer = std::move(offer);
  for (auto id : {PI_TradeItemList, PI_TradeItemDecide}) send(id, ownTrade().own.offer);
}

void SendTradeFinalDecision() { send(PI_TradeFinalDecide); }
void SendTradeCancel() { send(PI_TradeCancel); }

}  // namespace morva
