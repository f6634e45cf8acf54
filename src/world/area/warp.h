// Takes the player to another place of the field, behind a dark screen.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// Positions are in 1/256. A warp that runs leads to the newest goal in the end, whatever the
/// server has been asked before.
void setWarp(int32 area, int32 x, int32 z);
/// Until the player stands there, or can't.
bool isWarpExe();

}  // namespace morva
