// Players whom the player doesn't want to hear.
#pragma once
#include "engine/task/task.h"

namespace morva {

/// They stand in BlockList then.
Task<bool> ResetBlackListDataAsync(CancelToken token = {});

}  // namespace morva
