// Where the scene's camera looks, for all that turns towards it.
#pragma once
#include "engine/math/vector.h"

namespace morva {

/// Of length 1, as the game counts places; none looks along z.
Vector3 cameraHeading();
/// In degrees, like that of characters.
float cameraYaw();

}  // namespace morva
