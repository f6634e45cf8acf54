// The page that greets the player's first visit of each day.
#pragma once

namespace morva {

/// Whether today's page is still to be shown.
void prepareLoginBonus();
/// As if it had been shown.
void skipLoginBonus();
/// Shows it as soon as nothing is in its way. Once a frame.
void greetOfTheDay();
bool isLoginBonusShown();
/// Until it is closed, or needn't come any more. It never comes where the server offers none.
bool isLoginBonusDue();

}  // namespace morva
