// The items that cost money.
#pragma once
#include <optional>

#include "engine/task/task.h"

namespace morva {

/// How many of one the player has. None when the server doesn't tell.
Task<std::optional<int32>> RequestBillingItemCount(int32 itemId, CancelToken token = {});

}  // namespace morva
