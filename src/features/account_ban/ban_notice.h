// Tells the player what the operators have taken from the account.
#pragma once

namespace morva {

/// Opens the notice, unless it or an invitation is open. It waits until the player has confirmed
/// it.
void ShowBanDialog();

}  // namespace morva
