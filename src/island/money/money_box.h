// How money, the money in a box and money tickets become each other.
#pragma once
#include <algorithm>
#include <span>

#include "net/requests/money_box.h"

namespace morva {

struct MoneyBox {
  /// As the server numbers them. A golden one takes no commission.
  enum Type : int8 { NORMAL = 1, GOLD = 2 };
  static constexpr int32 kNormalBox = 57639, kTicket = 11759, kExpansionTicket = 210574;
  static constexpr int64 kTicketValue = 1'000'000'000, kCommission = 1'000'000,
                         kExpansion = 1'000'000'000;
  static constexpr Type typeOf(int32 item) { return item == kNormalBox ? NORMAL : GOLD; }

  Type type = NORMAL;
  int64 balance = 0;
  int32 expansions = 0;
  int32 purse = 0;
  int32 tickets = 0;

  int64 capacity() const { return (expansions + 1) * kExpansion; }
  int64 room() const { return capacity() - balance; }
  int64 purseRoom() const { return INT32_MAX - purse; }
  int64 mostDeposit() const { return std::max<int64>(std::min<int64>(purse, room()), 0); }
  int64 mostWithdrawal() const { return std::min(purseRoom(), balance); }
  int64 commission() const { return type == NORMAL ? kCommission : 0; }
};

/// A row for each way between tickets and money.
struct MoneyConversion {
  bool makesTickets, isInBox;  // the money, before or after
  const char *name, *question;
  BoxAnswer (*request)(int8 boxType, int32 count, CancelToken token);

  static std::span<const MoneyConversion> all();
  /// How many tickets at most, as far as money and its places go.
  int32 most(const MoneyBox& box) const;
  /// What will be in the box or in the purse.
  int64 result(const MoneyBox& box, int32 count) const;
};

}  // namespace morva
