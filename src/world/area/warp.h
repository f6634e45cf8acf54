// Takes the player to another place of the field, behind a dark screen.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// Positions are in 1/256. A warp that runs takes over the new goal, unless it has asked the
/// server.
void setWarp(int32 area, int32 x, int32 z);
/// Until the player stands there, or can't.
bool isWarpExe();

}  // namespace morva
