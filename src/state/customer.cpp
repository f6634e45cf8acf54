#include "state/customer.h"

#include "engine/base/global.h"
#include "state/avatar.h"

namespace morva {
namespace {

Global<Customer> theCustomer;

}  // namespace

Customer& customer() { return *theCustomer; }

void Customer::Init() {
  trade.reset();
  invitations.clear();
  vicinage.reset();
  battle.reset();
  chat.reset();
  avatar->Init();
  clientData.reset();
  received.clear();
}

}  // namespace morva
