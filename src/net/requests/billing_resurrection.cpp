#include "net/requests/billing_resurrection.h"

#include "net/ask.h"
#include "state/billing.h"
#include "state/billing_resurrection.h"
#include "state/customer.h"

namespace morva {

void Respawn() { send(PI_Respawn); }

void RequestResurrectionTicketUseCount() { send(PI_ResurrectionTicketUseCount); }

Task<bool> UseResurrectionTicket(CancelToken token) {
  const auto* ticket = customer().part<PremiumBox>().find(ResurrectionTickets::ITEM);
  if (!ticket) co_return false;
  const auto answer = co_await ask<ResurrectionTicketUsePacketRes>(
      PI_ResurrectionTicketUse, Primal{ticket->billingid}, kPatience, token);
  co_return answer && answer->result == ResurrectionTicketUsePacketRes::USE_SUCCESS;
}

}  // namespace morva
