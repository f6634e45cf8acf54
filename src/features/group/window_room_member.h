// What the player can do to another member of the room.
#pragma once
#include "engine/object/scene_object.h"
#include "features/target/types.h"

namespace morva {

void openRoomMember(const TargetPlayer& whom, Ref<SceneObject> menu);

}  // namespace morva
