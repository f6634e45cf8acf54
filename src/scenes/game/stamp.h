// The card on which the player gathers a stamp a day.
#pragma once

namespace morva {

/// Once while the game runs, as soon as nothing else is to be read. Once a frame.
void askForStampCard();
/// On CHANGE_FLAG::STAMP. It waits until the day's page is closed.
void showStampCard();

}  // namespace morva
