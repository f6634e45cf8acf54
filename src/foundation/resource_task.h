// Loading what a menu needs, with a word to the player when that fails.
#pragma once
#include "engine/task/task.h"

namespace morva {

/// Done when the task is, however it ended; a failure opens the system's error window.
Task<> RunResourcesLoadTaskHandlingErrorAsync(Task<> task);

}  // namespace morva
