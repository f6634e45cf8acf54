// What the server adds to the player's own strength.
#pragma once
#include <array>

#include "skills/types.h"

namespace morva {

using BonusTotals = std::array<int32, size_t(Bonus::MAX)>;

/// The server's totals. Whoever receives them writes here.
BonusTotals& serverBStatus();
/// What bonus scripts add up; scratch.
BonusTotals& bStatus();

inline int32 getbStatus(Bonus which) { return serverBStatus()[size_t(which)]; }
/// 0 for what is no bonus.
int32 getbStatus(int32 which);

}  // namespace morva
