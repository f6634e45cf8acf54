// Asks the player what to call a pet: one that has just come, or one that gets another name.
#pragma once
#include <optional>

#include "engine/object/kept.h"
#include "engine/task/task.h"

namespace morva {
class SceneObject;

/// A name that may be, and that the player has agreed to. None when they would rather not.
Task<std::optional<std::string>> askPetName(std::string before, Ref<SceneObject> owner);

}  // namespace morva
