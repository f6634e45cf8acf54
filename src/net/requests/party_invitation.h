// Invitations of other players that wait for an answer.
#pragma once

namespace morva {

/// Turns all of them down.
void InviteAllCancel();

}  // namespace morva
