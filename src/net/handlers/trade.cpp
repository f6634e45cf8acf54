// How a trade with another player goes on.
#include "state/trade.h"

#include "foundation/localized_text.h"
#include "net/on.h"
#include "net/send.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/invitation.h"

namespace morva {
namespace {

auto& trade() { return customer().part<Trade>(); }
void tellError(MessageID message) { customer().part<ChatLog>().error(message); }

/// What the other wanted is withdrawn with it.
void endTrade() {
  trade().Init();
  invitationQueue().clearInviteDataByType(InviteData::INVITE_TRADE);
}

// Success changes nothing yet. Any other result ends the trade, and one that isn't named here does
// so without a message.
void ReceiveTradeInvite(const TradeInvitePacketRes& answer) {
  switch (answer.result.result) {
    case TradeInvitePacketRes::ERR_SUCCESS:
      return;
    case TradeInvitePacketRes::ERR_FAILURE:
      tellError(IDIOM_TRADE_INV_FAIL);
      break;
    case TradeInvitePacketRes::ERR_BLACKLIST:
      tellError(IDIOM_TRADE_CANCEL);
      break;
    case TradeInvitePacketRes::ERR_SYSTEM:
      tellError(IDIOM_TRADE_CANNOT_TRADE);
      break;
    case TradeInvitePacketRes::ERR_BAN:
      tellError(IDIOM_TRADE_CANNOT_TRADE_RESTRICTED);
      break;
    default:
      break;
  }
  endTrade();
}
const auto invite = on<ReceiveTradeInvite>();

/// One that failed is no trade: the player stays free for others.
void ReceiveTradeRequest(const TradeRequestPacketRes& request) {
  // The first check keeps a request that comes during a trade from overwriting that trade.
  if (!trade().IsTradeable() || request.result != 0) return;
  trade().begin(request.playeruuid, Trade::ST_REQUEST, Trade::ST_INVITE);
  invitationQueue().addInviteData(
      {.type = InviteData::INVITE_TRADE, .invitePlayerUUID = request.playeruuid});
}
const auto request = on<ReceiveTradeRequest>();

void ReceiveTradeItemList(const ResultPacket& answer) {
  if (answer.result != 0) tellError(IDIOM_TRADE_LST_FAIL);
}
const auto tradedItems = on<ReceiveTradeItemList>(PI_TradeItemList);

void ReceiveTradeOtherList(TradeItemListPacket offer) {
  // State and offer are replaced together, so a new offer takes the other's side back to
  // ST_ITEMLIST even if it had reached ST_ITEMDECIDE.
  trade().other = {Trade::ST_ITEMLIST, std::move(offer)};
  ++trade().otherOffers;
  auto& own = trade().own.state;
  // Only the two opening states move on. A player who has already decided on their items isn't set
  // back by another offer.
  if (own == Trade::ST_INVITE || own == Trade::ST_REQUEST) own = Trade::ST_ITEMLIST;
}
const auto otherList = on<ReceiveTradeOtherList>(PI_TradeOtherList);

void ReceiveTradeItemDecide(const ResultPacket& answer) {
  if (answer.result == 0) return void(trade().own.state = Trade::ST_ITEMDECIDE);
  tellError(IDIOM_TRADE_DIC_FAIL);
  // This only asks for the end. The trade is cleared when the answer reaches ReceiveTradeCancel,
  // and until then its state stays.
  send(PI_TradeCancel);
}
const auto itemDecide = on<ReceiveTradeItemDecide>(PI_TradeItemDecide);

void ReceiveTradeOtherItemDecide(const ZeroPacket&) { trade().other.state = Trade::ST_ITEMDECIDE; }
const auto otherItemDecide = on<ReceiveTradeOtherItemDecide>(PI_TradeOtherItemDecide);

// What comes before the player has agreed is about a trade that they have left.

void ReceiveTradeFinalDecide(const TradeFinalDecidePacketRes& answer) {
  // An answer that comes after the trade is done must neither change its state nor cancel it.
  if (!trade().isAgreedTo || trade().isDone()) return;
  // Only the player's own side is final now; the other's follows in ReceiveTradeOtherFinalDecide.
  if (answer.result.result == 0) return void(trade().own.state = Trade::ST_FINAL);
  tellError(IDIOM_TRADE_FDIC_FAIL);
  send(PI_TradeCancel);
}
const auto finalDecide = on<ReceiveTradeFinalDecide>();

/// Both have agreed, and things change hands; or they can't.
void ReceiveTradeOtherFinalDecide(const ResultPacket& answer) {
  if (!trade().isAgreedTo) return;
  switch (answer.result) {
    case TradeFinalDecidePacketRes::TRADE_SUCCESS:
      // Sets both sides, so it doesn't depend on the answer to the player's own decision having
      // come first.
      trade().own.state = trade().other.state = Trade::ST_FINAL;
      return;
    case TradeFinalDecidePacketRes::TRADE_EXCESS_MONEY:
      tellError(IDIOM_TRADE_MNY_FULL);
      break;
    case TradeFinalDecidePacketRes::TRADE_EXCESS_ITEM:
      tellError(IDIOM_TRADE_ITM_FULL);
      break;
    // Any other failure cancels the trade as well, but without a message.
    default:
      break;
  }
  send(PI_TradeCancel);
}
const auto otherFinalDecide = on<ReceiveTradeOtherFinalDecide>(PI_TradeOtherFinalDecide);

// Says nothing if no trade is going on or if it is done. The order of the branches matters: a
// trade that timed out is told as such even if the player has left it, too.
void tellCancelled() {
  if (trade().IsTradeable() || trade().isDone()) return;
  auto& log = customer().part<ChatLog>();
  if (trade().own.state == Trade::ST_TIMEOUT)
    log.add(ChatLog::TRADE, IDIOM_TRADE_TIMEOUT);
  else if (trade().isLeft && trade().isAgreedTo)  // it may have been done by then
    log.add(ChatLog::TRADE, getRString("trade_left"_text));
  else
    log.add(ChatLog::TRADE, IDIOM_TRADE_CANCEL);
}
void ReceiveTradeCancel(const ResultPacket& answer) {
  // A refused cancellation leaves the trade as it is.
  if (answer.result != 0) return;
  // Has to come before endTrade: the message is chosen by the trade's state, isLeft and
  // isAgreedTo, and endTrade calls Init on that same trade.
  tellCancelled();
  endTrade();
}
const auto cancel = on<ReceiveTradeCancel>(PI_TradeCancel);

}  // namespace
}  // namespace morva
