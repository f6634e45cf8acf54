// The area that the player is in.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// Positions are in 1/256.
void SendChangeArea(int32 area, int32 x, int32 z);
void SendChangePartyOnlyArea(int32 area, int32 x, int32 z, int32 returnArea);

/// Out of a spot that nobody may enter.
void SendGetSavePoint();

}  // namespace morva
