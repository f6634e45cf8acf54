// How strong the player's own character is, with what it wears and believes in.
#pragma once
#include "net/packets/status.h"
#include "skills/types.h"

namespace morva {

void calcOwnStatus(AvatarStatus& status, const BonusTotals& bonus);

/// As it would be with that much more STR, INT, VIT, AGI, DEX and LUK.
AvatarStatus trialStatus(const std::array<int32, 6>& more, const BonusTotals& bonus);

}  // namespace morva
