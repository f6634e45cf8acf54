// How players go to each other's islands.
#pragma once
#include "engine/object/scene_object.h"
#include "engine/task/task.h"
#include "net/packets/island.h"

namespace morva {

/// Those that nobody has named are their owners'.
std::string islandTitle(const std::string& title, const std::string& owner);

/// Asks whether to, or for the password, and goes there. Says so when the player isn't let in.
Task<> visitIsland(OtherIslandStatusPacket island, Ref<SceneObject> window, CancelToken token);

}  // namespace morva
