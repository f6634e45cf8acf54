// How the field comes about.
#pragma once
#include "engine/task/task.h"

namespace morva {

/// False when a step didn't get what it needs from the server; the log names it.
Task<bool> setUpField(CancelToken token);
/// For the next time, if the player wants that.
void keepCameraPlace();
/// What has to be kept when the player leaves.
void leaveField();

}  // namespace morva
