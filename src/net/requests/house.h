// The houses on an island.
#pragma once
#include "engine/task/task.h"

namespace morva {

/// Whether it may be put away.
Task<bool> RequestIsPickupHouseAsync(int32 uuid, CancelToken token = {});

}  // namespace morva
