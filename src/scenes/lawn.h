// A round lawn for what is shown without a field.
#pragma once
#include "engine/object/scene_object.h"

namespace morva {

/// It fades out towards its edge.
void layLawn(SceneObject& parent, float radius);

}  // namespace morva
