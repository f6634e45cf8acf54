// The items that cost money.
#pragma once
#include <optional>

#include "engine/task/task.h"

namespace morva {

/// How many of one the player has. None when the server doesn't tell.
Task<std::optional<int32>> RequestBillingItemCount(int32 itemId, CancelToken token = {});

/// Reads the player's whole box into the store. False when the server doesn't tell in time.
Task<bool> RequestPremiumBox(double seconds, CancelToken token = {});

}  // namespace morva
