// What lies in the player's money box.
#include "state/money_box.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceiveDeposit(const GetDepositMoneyPacketRes& deposit) {
  customer().part<Deposit>().told = deposit;
}
const auto deposit = on<ReceiveDeposit>();

}  // namespace
}  // namespace morva
