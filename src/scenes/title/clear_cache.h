#pragma once
#include "engine/task/task.h"

namespace morva {

/// Asks the player, deletes all downloaded archives, and begins the game anew.
Task<> clearCache(CancelToken token);

}  // namespace morva
