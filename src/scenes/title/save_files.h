#pragma once
#include "engine/task/task.h"

namespace morva {

/// Once on each device whose system is an old one, after the player has heard of it.
Task<> moveSaveFiles(CancelToken token);

}  // namespace morva
