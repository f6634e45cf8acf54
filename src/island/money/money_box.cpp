/*
 * Lists the four ways between tickets and money, and reckons how many tickets each allows and what
 * it leaves, from a MoneyBox alone.
 */
#include "island/money/money_box.h"

#include "foundation/localized_text.h"

namespace morva {

std::span<const MoneyConversion> MoneyConversion::all() {
  static constexpr MoneyConversion kAll[] = {
      {true, true, "deposit"_text, "rezuv_exchange_deposit_rezuv_to_money_ticket_message"_text,
       RequestTicketsForBox},
      {true, false, "possession"_text, "rezuv_exchange_rezuv_to_money_ticket_message"_text,
       RequestTicketsForPurse},
      {false, true, "money_bank_into_box"_text,
       "rezuv_exchange_money_ticket_to_deposit_rezuv_message"_text, RequestBoxForTickets},
      {false, false, "money_bank_into_purse"_text,
       "rezuv_exchange_money_ticket_to_deposit_rezuv_message"_text, RequestPurseForTickets},
  };
  return kAll;
}

int32 MoneyConversion::most(const MoneyBox& box) const {
  // The commission comes on top of each ticket: 3,000,000,000 in a normal box make 2 tickets, as 3
  // would cost 3,003,000,000.
  if (makesTickets)
    return int32((isInBox ? box.balance : box.purse) / (MoneyBox::kTicketValue + box.commission()));
  // The room may be negative when more is there than fits, which the clamp turns into 0.
  const int64 room = (isInBox ? box.room() : box.purseRoom()) / MoneyBox::kTicketValue;
  return int32(std::clamp<int64>(room, 0, box.tickets));
}

int64 MoneyConversion::result(const MoneyBox& box, int32 count) const {
  // Here the commission is taken off: a ticket brings 999,000,000 with a normal box, and the full
  // value with a golden one.
  const int64 each = makesTickets ? -(MoneyBox::kTicketValue + box.commission())
                                  : MoneyBox::kTicketValue - box.commission();
  return isInBox ? box.balance + count * each
                 : std::min<int64>(box.purse + count * each, INT32_MAX);
}

}  // namespace morva
