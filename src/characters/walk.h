// Ways over the ground that end at walls. The player, warps and neighbours all go this way.
#pragma once
#include <vector>

#include "engine/math/vector.h"

namespace morva {

/// Ground this high is a wall.
inline constexpr float kWallHeight = 25.5f;

struct WalkRules {
  bool isFly = false;                      // through walls
  std::vector<Vector2>* passed = nullptr;  // takes each point on the way
};

/// How far one gets from `from` towards `to` (x and z), sliding along the walls that stand in the
/// way. The height follows that of the ground by half at each step.
Vector3 divideMove(Vector3 from, Vector2 to, const WalkRules& rules = {});

}  // namespace morva
