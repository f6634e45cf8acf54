// All that strengthens the player, reckoned by the client alone. The server's totals are what
// counts; this tells what they should be. Nothing in the game calls it, but for the tests.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// Adds everything to bStatus(), which clrBonus() has emptied.
void setBonus();
/// What follows from that sum.
int32 calcMaxHP();

}  // namespace morva
