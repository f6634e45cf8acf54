/*
 * Moves money between purse and box, and changes either into tickets and back. Each wish goes
 * through change(), which sends it, has the sums read again and turns the answer into a plain
 * number.
 */
#include "net/requests/money_box.h"

#include "foundation/localized_text.h"
#include "net/requests/bag.h"

namespace morva {
namespace {

// Purse, bag and box together, for when nobody knows which of them a wish has changed.
void readAll() {
  SendItemsAndPurse();
  send(PI_GetDepositMoneyInfo);
}

/// The sums on the screen say what came of it. Whatever it is, the server tells how much there is.
template <class Answer = ResultPacket, class Wish>
BoxAnswer change(std::type_identity_t<Settled<Answer>> id, const char* name, const Wish& wish,
                 CancelToken token) {
  // An answer, yes or no, has only the box's sum asked for; silence has everything read again. The
  // id takes no part in deducing Answer, so a wish with an answer type of its own must name it, as
  // change<...>. The last step reduces every type to its result, so that all fit BoxAnswer: a
  // result of 3 reaches the caller as 3.
  return askAndSettle<Answer>(
             id, wish, kPatience, std::move(token),
             [](const Answer&) { send(PI_GetDepositMoneyInfo); }, readAll)
      .named(name)
      .as([](const auto& answer) { return int32(answer->result); });
}

}  // namespace

Task<Reply<GetDepositMoneyPacketRes>> RequestDepositMoney(CancelToken token) {
  return ask<GetDepositMoneyPacketRes>(PI_GetDepositMoneyInfo, kPatience, std::move(token));
}

BoxAnswer RequestMoneyIntoBox(int64 amount, CancelToken token) {
  return change(PI_DepositMoney, "money_bank_deposit_rezuv"_text, MoneyPacket{amount},
                std::move(token));
}
BoxAnswer RequestMoneyOutOfBox(int64 amount, CancelToken token) {
  return change(PI_PickupMoney, "money_bank_pickup_rezuv"_text, MoneyPacket{amount},
                std::move(token));
}

BoxAnswer RequestTicketsForPurse(int8 boxType, int32 count, CancelToken token) {
  const ExchangeRezuvToMoneyTicketPacket wish{boxType, count};
  // The packet is built first because it brings the id that it is sent under.
  return change(wish.id, "money_bank_create_money_ticket"_text, wish, std::move(token));
}
BoxAnswer RequestTicketsForBox(int8 boxType, int32 count, CancelToken token) {
  const ExchangeDepositRezuvToMoneyTicketPacket wish{boxType, count};
  // This exchange has its own answer type; left out, it would be read as a ResultPacket.
  return change<ExchangeDepositRezuvToMoneyTicketPacketRes>(
      wish.id, "money_bank_create_money_ticket"_text, wish, std::move(token));
}
BoxAnswer RequestPurseForTickets(int8 boxType, int32 count, CancelToken token) {
  const ExchangeMoneyTicketToRezuvPacket wish{boxType, count};
  return change(wish.id, "money_bank_convert_rezuv"_text, wish, std::move(token));
}
BoxAnswer RequestBoxForTickets(int8 boxType, int32 count, CancelToken token) {
  const ExchangeMoneyTicketToDepositRezuvPacket wish{boxType, count};
  return change<ExchangeMoneyTicketToDepositRezuvPacketRes>(
      wish.id, "money_bank_convert_rezuv"_text, wish, std::move(token));
}

}  // namespace morva
