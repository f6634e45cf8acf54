// How players go to each other's islands.
#pragma once
#include "engine/object/scene_object.h"
#include "engine/task/task.h"
#include "net/packets/island.h"

namespace morva {

/// Asks whether to, or for the password, and goes there. Says so when the player isn't let in.
Task<> visitIsland(OtherIslandStatusPacket island, Ref<SceneObject> window, CancelToken token);

}  // namespace morva
