/*
 * Keeps the latest packet on the use of resurrection tickets in place of the one before, and
 * raises no flag.
 */
#include "state/billing_resurrection.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceiveResurrectionTicketUseCount(const ResurrectionTicketUseCountPacketRes& uses) {
  customer().part<ResurrectionTickets>().uses = uses;
}
const auto useCount = on<ReceiveResurrectionTicketUseCount>();

}  // namespace
}  // namespace morva
