// Which thread is the game's.
#pragma once

namespace morva {

/// Game code runs on one thread only: the one that the process started with, unless another says
/// that it is the one.
bool onMainThread();
void beMainThread();

}  // namespace morva
