// A character enters the world. Each task tells the scene that this leads to.
#pragma once
#include "engine/task/task.h"

namespace morva {
enum class eScene : int32;

/// Has the server let it in.
Task<eScene> enterWorld(int32 uuid);
/// Leaves this server: the islands have servers of their own.
Task<eScene> enterIsland(int32 uuid);

}  // namespace morva
