/*
 * Changes the purse before it raises the flag, even for 0.
 */
#include "state/status.h"

#include "state/customer.h"

namespace morva {

void PlayerStatus::pay(int32 money) {
  status.bMoney -= money;
  customer().raise(CHANGE_FLAG::STATUS);
}

}  // namespace morva
