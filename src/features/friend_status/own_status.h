// What others read over the player's head.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// 0 is nothing; up to 7. The player reads of a change.
void chooseOnlineStatus(int32 status);
void chooseNextOnlineStatus();

}  // namespace morva
