// Ways that end at walls.
#pragma once
#include "engine/math/vector.h"

namespace morva {

/// Ground this high is a wall.
inline constexpr float kWallHeight = 25.5f;

/// How far one gets from `from` towards `to` along the ground, sliding along the walls that stand
/// in the way.
Vector3 divideMove(Vector3 from, Vector3 to);

}  // namespace morva
