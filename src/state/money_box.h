// The money that the player keeps apart from the purse, in the boxes of their islands.
#pragma once
#include <optional>

#include "engine/observe/observable.h"
#include "net/packets/money.h"

namespace morva {

struct Deposit {
  /// As the server told it last. None before it has.
  Observable<std::optional<GetDepositMoneyPacketRes>> told;

  void atLogin() { told = std::nullopt; }
};

}  // namespace morva
