#include "net/requests/money_box.h"

namespace morva {
namespace {

constexpr double kToTell = 5, kToChange = 10;

/// Two of them tell the money in the box, too.
template <class Answer, class Wish>
BoxAnswer change(Wish wish, CancelToken token) {
  const auto answer = co_await ask<Answer>(wish, kToChange, std::move(token));
  Reply<ResultPacket> reply{nullptr, answer.ending};
  if (answer) reply.record = std::make_shared<ResultPacket>(answer->result);
  co_return reply;
}

}  // namespace

Task<Reply<GetDepositMoneyPacketRes>> RequestDepositMoney(CancelToken token) {
  return ask<GetDepositMoneyPacketRes>(PI_GetDepositMoneyInfo, kToTell, std::move(token));
}

BoxAnswer RequestMoneyIntoBox(int64 amount, CancelToken token) {
  return ask<ResultPacket>(PI_DepositMoney, MoneyPacket{amount}, kToChange, std::move(token));
}
BoxAnswer RequestMoneyOutOfBox(int64 amount, CancelToken token) {
  return ask<ResultPacket>(PI_PickupMoney, MoneyPacket{amount}, kToChange, std::move(token));
}

BoxAnswer RequestTicketsForPurse(int8 boxType, int32 count, CancelToken token) {
  return ask<ResultPacket>(ExchangeRezuvToMoneyTicketPacket{boxType, count}, kToChange,
                           std::move(token));
}
BoxAnswer RequestTicketsForBox(int8 boxType, int32 count, CancelToken token) {
  return change<ExchangeDepositRezuvToMoneyTicketPacketRes>(
      ExchangeDepositRezuvToMoneyTicketPacket{boxType, count}, std::move(token));
}
BoxAnswer RequestPurseForTickets(int8 boxType, int32 count, CancelToken token) {
  return ask<ResultPacket>(ExchangeMoneyTicketToRezuvPacket{boxType, count}, kToChange,
                           std::move(token));
}
BoxAnswer RequestBoxForTickets(int8 boxType, int32 count, CancelToken token) {
  return change<ExchangeMoneyTicketToDepositRezuvPacketRes>(
      ExchangeMoneyTicketToDepositRezuvPacket{boxType, count}, std::move(token));
}

}  // namespace morva
