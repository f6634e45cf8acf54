// The way onto an island.
#pragma once
#include <string>

#include "engine/task/task.h"

namespace morva {

/// `mode` 1 edits one's own, 2 visits. IslandState::loginError tells why it doesn't let one in.
Task<bool> SendIslandLogin(int32 owner, int16 mode, std::string password, CancelToken token = {});

}  // namespace morva
