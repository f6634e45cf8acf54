// Offers what the player can do to another member of the guild.
#pragma once
#include <string>

#include "engine/object/scene_object.h"

namespace morva {

void openMemberEdit(int32 uuid, std::string name, Ref<SceneObject> owner);

}  // namespace morva
