// A character enters the world.
#pragma once
#include "engine/task/task.h"

namespace morva {
enum class eScene : int32;

/// Has the server let it in, and tells the scene that this leads to.
Task<eScene> enterWorld(int32 uuid);
/// The next visit finds this character selected, and a lost link is taken up again with it.
void rememberPlayed(int32 uuid);

}  // namespace morva
