// What the server adds to the player's own strength.
#pragma once
#include "skills/types.h"

namespace morva {

/// The server's totals. Whoever receives them writes here.
BonusTotals& serverBStatus();
/// What bonus scripts add up; scratch.
BonusTotals& bStatus();

inline int32 getbStatus(Bonus which) { return serverBStatus()[size_t(which)]; }
/// 0 for what is no bonus.
int32 getbStatus(int32 which);

}  // namespace morva
