// What a stall's owner reads of the server's answers.
#pragma once
#include "engine/object/scene_object.h"
#include "net/requests/stall.h"

namespace morva {

/// Waits for it, and says why when the server refuses. When there is something wrong with the
/// server, the game goes back to its title, and whoever asked goes no further.
Task<bool> isAgreed(StallAnswer answer, Ref<SceneObject> owner);

}  // namespace morva
