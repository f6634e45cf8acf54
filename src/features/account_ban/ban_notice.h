// Tells the player what the operators have taken from the account.
#pragma once

namespace morva {

/// It comes again until the player has confirmed it.
void ShowBanDialog();

}  // namespace morva
