/*
 * Sends the player back to town, asks how often tickets were used, and spends one from the stored
 * PremiumBox. The server is told the ticket's billingid, not its item number.
 */
#include "net/requests/billing_resurrection.h"

#include "net/ask.h"
#include "net/requests/billing.h"
#include "state/billing.h"
#include "state/billing_resurrection.h"
#include "state/customer.h"

namespace morva {

void Respawn() { send(PI_Respawn); }

void RequestResurrectionTicketUseCount() { send(PI_ResurrectionTicketUseCount); }

Settling<ResurrectionTicketUsePacketRes> UseResurrectionTicket(CancelToken token) {
  using Answer = ResurrectionTicketUsePacketRes;
  const auto* ticket = customer().part<PremiumBox>().find(ResurrectionTickets::ITEM);
  if (!ticket) return {};
  return askAndSettle<Answer>(
      PI_ResurrectionTicketUse, Primal{ticket->billingid}, kPatience, std::move(token),
      [](const Answer& answer) {
        // Other results leave the box untold.
        if (answer.result == Answer::USE_SUCCESS) SendPremiumBox();
      },
      SendPremiumBox);
}

bool isResurrectionTicketAsked() {
  // Goes by the socket, so it holds for a request whose task nobody keeps.
  return clientSocket().Tcp().isUnderway(PI_ResurrectionTicketUse);
}

}  // namespace morva
