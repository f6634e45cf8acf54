// The ways back for a player who has fallen.
#pragma once
#include "engine/task/task.h"

namespace morva {

/// To town. The answer is a new place, and new strength.
void Respawn();

/// How often a ticket has been used here.
void RequestResurrectionTicketUseCount();
/// On the spot. False when there is no ticket, or the server doesn't take it.
Task<bool> UseResurrectionTicket(CancelToken token = {});

}  // namespace morva
