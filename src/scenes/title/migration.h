// Carries an account's characters from one device to another: the old one gives out two codes, the
// new one takes them.
#pragma once
#include "engine/task/task.h"

namespace morva {

/// From the player's first question to the end. What goes wrong is told.
Task<> changeDevice(CancelToken token);

}  // namespace morva
