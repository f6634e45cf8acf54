// One frame of the game, in the order that game code relies on.
#pragma once

#include "engine/base/callback_list.h"

namespace morva {

void runFrame();

/// For who brings news from outside: called in each frame before the tasks that wait for them go
/// on.
CallbackList<>& arrivals();

/// For who goes by the frames' time without being part of the game: called when a frame is over.
CallbackList<>& frameEnds();

/// For tests and drivers, which own the clock: lets everything that is on its way arrive (work on
/// other threads, bytes in sockets), and then runs a frame that is `seconds` long.
void stepFrame(double seconds = 1.0 / 30);

}  // namespace morva
