/*
 * Walks from one point to another in steps of at most one unit per axis, tries a single axis when
 * the step hits a wall, and takes the height from the ground where it ends.
 */
#include "characters/divided_move.h"

#include <algorithm>

#include "world/surroundings.h"

namespace morva {
namespace {

constexpr int kMostSteps = 4096;  // farther than any field is wide

bool isFree(float x, float z) { return surroundings().groundHeight(x, z) < kWallHeight; }

}  // namespace

Vector3 divideMove(Vector3 from, Vector3 to) {
  Vector3 at = from;
  float longest = std::max(std::abs(to.x - from.x), std::abs(to.z - from.z));
  // A way of 4 by 2 gives steps of 1 and 0.5. Without any way the quotients are unusable, but then
  // the loop isn't entered.
  float stepX = (to.x - from.x) / longest, stepZ = (to.z - from.z) / longest;
  for (int i = 0; i < kMostSteps && (at.x != to.x || at.z != to.z); ++i) {
    float x = std::abs(to.x - at.x) <= std::abs(stepX) ? to.x : at.x + stepX;
    float z = std::abs(to.z - at.z) <= std::abs(stepZ) ? to.z : at.z + stepZ;
    if (!isFree(x, z)) {
      if (z != at.z && isFree(at.x, z))
        x = at.x;
      else if (x != at.x && isFree(x, at.z))
        z = at.z;
      else
        break;
    }
    at.x = x, at.z = z;
  }
  at.y = surroundings().groundHeight(at.x, at.z);
  return at;
}

}  // namespace morva
