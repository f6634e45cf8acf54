// For windows that come up where a finger may just be tapping.
#pragma once
#include "engine/object/scene_object.h"
#include "engine/task/task.h"

namespace morva {

/// Of two taps the second one is no answer, though the yes may lie under the same finger: it may
/// cost something.
Task<> passOverSecondTap(Ref<SceneObject> window);

}  // namespace morva
