// The ways back for a player who has fallen.
#pragma once
#include "net/deed.h"
#include "net/packets/billing.h"

namespace morva {

/// To town. The answer is a new place, and new strength.
void Respawn();

/// How often a ticket has been used here.
void RequestResurrectionTicketUseCount();
/// On the spot. Nothing is asked without a ticket.
Settling<ResurrectionTicketUsePacketRes> UseResurrectionTicket(CancelToken token = {});
/// The server has yet to say whether one is taken.
bool isResurrectionTicketAsked();

}  // namespace morva
