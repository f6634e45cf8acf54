// The whole screen flashes.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// In one of eight colours, from 1 on, or in black, and then it clears up. A speed below 1 is that
/// of a fade towards the colour.
void SetFlashMonitor(int32 color, int32 alpha, int32 speed);

}  // namespace morva
