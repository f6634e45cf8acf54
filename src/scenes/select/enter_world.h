// A character enters the world. Each task tells the scene that this leads to.
#pragma once
#include "engine/task/task.h"

namespace morva {
enum class eScene : int32;

/// Has the server let it in.
Task<eScene> enterWorld(int32 uuid);
/// Leaves this server: the islands have servers of their own.
Task<eScene> enterIsland(int32 uuid);
/// The next visit finds this character selected, and a lost link is taken up again with it.
void rememberPlayed(int32 uuid);

}  // namespace morva
