#include "net/requests/money_box.h"

#include "net/requests/bag.h"

namespace morva {
namespace {

/// Its answer's result; some tell the money in the box, too. The sums on the screen say the rest.
template <class Answer = ResultPacket, class Wish>
BoxAnswer change(std::type_identity_t<Settled<Answer>> id, Wish wish, CancelToken token) {
  const auto answer = co_await askAndSettle<Answer>(id, wish, kPatience, std::move(token),
                                                    kStoredAlready, SendItemsAndPurse)
                          .showsItself();
  Reply<ResultPacket> reply{nullptr, answer.ending};
  if (answer) reply.record = std::make_shared<ResultPacket>(answer->result);
  co_return reply;
}

}  // namespace

Task<Reply<GetDepositMoneyPacketRes>> RequestDepositMoney(CancelToken token) {
  return ask<GetDepositMoneyPacketRes>(PI_GetDepositMoneyInfo, kPatience, std::move(token));
}

BoxAnswer RequestMoneyIntoBox(int64 amount, CancelToken token) {
  return change(PI_DepositMoney, MoneyPacket{amount}, std::move(token));
}
BoxAnswer RequestMoneyOutOfBox(int64 amount, CancelToken token) {
  return change(PI_PickupMoney, MoneyPacket{amount}, std::move(token));
}

BoxAnswer RequestTicketsForPurse(int8 boxType, int32 count, CancelToken token) {
  const ExchangeRezuvToMoneyTicketPacket wish{boxType, count};
  return change(wish.id, wish, std::move(token));
}
BoxAnswer RequestTicketsForBox(int8 boxType, int32 count, CancelToken token) {
  const ExchangeDepositRezuvToMoneyTicketPacket wish{boxType, count};
  return change<ExchangeDepositRezuvToMoneyTicketPacketRes>(wish.id, wish, std::move(token));
}
BoxAnswer RequestPurseForTickets(int8 boxType, int32 count, CancelToken token) {
  const ExchangeMoneyTicketToRezuvPacket wish{boxType, count};
  return change(wish.id, wish, std::move(token));
}
BoxAnswer RequestBoxForTickets(int8 boxType, int32 count, CancelToken token) {
  const ExchangeMoneyTicketToDepositRezuvPacket wish{boxType, count};
  return change<ExchangeMoneyTicketToDepositRezuvPacketRes>(wish.id, wish, std::move(token));
}

}  // namespace morva
