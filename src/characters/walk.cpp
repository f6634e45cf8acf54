#include "characters/walk.h"

#include <algorithm>

#include "world/surroundings.h"

namespace morva {
namespace {

constexpr int kMostSteps = 4096;  // farther than any field is wide

/// Takes the step if the ground allows it.
bool stepTo(Vector3& at, float x, float z, bool isFly) {
  const float height = surroundings().walkHeight(x, z);
  if (height >= kWallHeight && !isFly) return false;
  at = {x, (at.y + height) / 2, z};
  return true;
}

}  // namespace

Vector3 divideMove(Vector3 from, Vector2 to, const WalkRules& rules) {
  Vector3 at = from;
  const float longest = std::max(std::abs(to.x - from.x), std::abs(to.y - from.z));
  const float stepX = (to.x - from.x) / longest, stepZ = (to.y - from.z) / longest;
  for (int i = 0; i < kMostSteps && (at.x != to.x || at.z != to.y); ++i) {
    const Vector3 before = at;
    const float x = std::abs(to.x - at.x) <= std::abs(stepX) ? to.x : at.x + stepX;
    const float z = std::abs(to.y - at.z) <= std::abs(stepZ) ? to.y : at.z + stepZ;
    if (!stepTo(at, x, z, rules.isFly) && !stepTo(at, at.x, z, false)) stepTo(at, x, at.z, false);
    if (at.x == before.x && at.z == before.z) break;
    if (rules.passed) rules.passed->push_back({at.x, at.z});
  }
  return at;
}

}  // namespace morva
