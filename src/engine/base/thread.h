// Which thread is the game's.
#pragma once

namespace morva {

/// Game code runs on one thread only: the one that the process started with.
bool onMainThread();

}  // namespace morva
