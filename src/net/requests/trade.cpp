/*
 * Takes the player through a trade, from invitation or acceptance over the offer to the final
 * agreement or the cancelling. The steps share the one Trade of the customer. A trade that
 * succeeds changes the purse, has the bag read anew and is told in the chat log.
 */
#include "net/requests/trade.h"

#include "foundation/localized_text.h"
#include "net/deed.h"
#include "net/packets/friend.h"
#include "net/packets/trade.h"
#include "net/requests/bag.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/item.h"
#include "state/status.h"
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
  // Stored first, because both packets are filled from it, and later the sum to pay as well.
  ownTrade().own.offer = std::move(offer);
  send(PI_TradeItemList, ownTrade().own.offer);
  send(PI_TradeItemDecide, ownTrade().own.offer);
}

namespace {

void tellChange(const TradeItemListPacket& offer, const char* item, const char* money) {
  auto& log = customer().part<ChatLog>();
  for (const auto& one : offer.itemArray.array)
    log.add(ChatLog::INFO, getRString(item, Item(one).getName(), one.GetNum()));
  if (offer.money > 0) log.add(ChatLog::INFO, getRString(money, offer.money));
}
void tellTrade(const ResultPacket& answer, const Trade& agreed) {
  if (answer.result != TradeFinalDecidePacketRes::TRADE_SUCCESS) return;
  tellChange(agreed.own.offer, "format_trade_item_num"_text, "trade_spinatrade"_text);
  tellChange(agreed.other.offer, "format_trade_item_get_num"_text, "trade_getspina"_text);
}

}  // namespace

void SendTradeFinalDecision(CancelToken token) {
  // No time limit: the answer waits for the other player to agree.
  constexpr Patience kUntilCancelled{std::numeric_limits<double>::infinity()};
  // Worked out now, as the trade may be cleared before the answer. Giving 100 for 30 makes 70 to
  // pay; giving 30 for 100 makes -70, which the purse gains.
  const int32 paid = ownTrade().own.offer.money - ownTrade().other.offer.money;
  const auto changeHands = [=](const ResultPacket& answer, Arrival arrival) {
    if (answer.result != TradeFinalDecidePacketRes::TRADE_SUCCESS) return;
    if (!arrival.isReadAnew) customer().part<PlayerStatus>().pay(paid);
    send(PI_ItemList);
  };
  askAndSettle<ResultPacket, PI_TradeOtherFinalDecide>(PI_TradeFinalDecide, ZeroPacket{},
                                                       kUntilCancelled, std::move(token),
                                                       changeHands, SendItemsAndPurse)
      .tells(tellTrade, ownTrade());  // as it is now: the player may leave it before the answer
  ownTrade().isAgreedTo = true;
}
namespace {
/// A trade that seemed open for ever would keep the story's people silent, and others from asking.
Task<> leave() {
  // The reply isn't looked at, so a refusal or silence leads on to the clearing too.
  co_await ask<ResultPacket>(PI_TradeCancel, kPatience);
  // Checked after the wait: if the flag has been lowered meanwhile, the trade stays.
  if (ownTrade().isLeft) ownTrade().Init();
}
}  // namespace

void SendTradeCancel() {
  ownTrade().isLeft = true;
  leave();
}

}  // namespace morva
