// What characters are up to. The answers stand in OnlineStatuses.
#pragma once
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// Of everybody nearby.
void RequestVicinagePlayerOnlineStatus();
void RequestMultiPlayerOnlineStatus(std::vector<int32> uuids);
/// Tells the player's own.
void SendPlayerOnlineStatus(int32 uuid, int16 status);

}  // namespace morva
