// Archives on the device that turn out to be damaged or gone are fetched anew by themselves.
#pragma once
#include "engine/task/task.h"

namespace morva::NativeConnection {

/// Done when those that couldn't be read so far have come, or can't. Each is fetched once, and what
/// doesn't come is asked for again with the next call; what was read of it before stays until the
/// next scene. It happens by itself, too, a moment later.
Task<> mendArchives(CancelToken token = {});

}  // namespace morva::NativeConnection
