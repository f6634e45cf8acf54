// The card on which the player gathers a stamp a day.
#pragma once

namespace morva {

/// It is asked for again when the last scene ended before it came: other news waits for it.
void prepareStampCard();
/// Once while the game runs, as soon as nothing else is to be read. Once a frame.
void askForStampCard();
/// On CHANGE_FLAG::STAMP. It waits until the day's page is closed.
void showStampCard();

}  // namespace morva
