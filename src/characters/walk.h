// Ways over the ground that end at walls. The player, warps and neighbours all go this way.
#pragma once
#include <optional>
#include <vector>

#include "world/ground/height_map.h"

namespace morva {

class Object3D;

struct WalkRules {
  bool isFly = false;                      // through walls
  std::vector<Vector2>* passed = nullptr;  // takes each point on the way
};

/// How far one gets from `from` towards `to` (x and z), sliding along the walls that stand in the
/// way. The height follows that of the ground by half at each step.
Vector3 divideMove(Vector3 from, Vector2 to, const WalkRules& rules = {});

/// A skill takes somebody there, as far as no wall stands in between. Should it end inside one,
/// they are back where they were before it.
void warp(Object3D& who, int32 uuid, Vector3 to, const WalkRules& rules = {});

/// A transformed character jumps over what isn't higher, or deeper, than `height`.
struct Jump {
  Vector3 at;                   // where the way ends
  std::optional<Vector3> from;  // it has jumped from here
};
Jump divideMoveWithJumps(Vector3 from, Vector2 to, float height, const WalkRules& rules = {});

}  // namespace morva
