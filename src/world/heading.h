// Directions and distances on the ground as the game counts them: yaws are degrees, and 0 looks
// along z.
#pragma once
#include "engine/math/vector.h"

namespace morva {

/// Of a way along x and z.
inline float yawOf(Vector2 way) { return degrees(std::atan2(way.x, way.y)); }
inline float yawOf(Vector3 way) { return yawOf(Vector2{way.x, way.z}); }

/// The way that a yaw looks, of length 1.
inline Vector3 wayOf(float yaw) { return {std::sin(radians(yaw)), 0, std::cos(radians(yaw))}; }

/// However high they are.
inline float groundDistance(Vector3 a, Vector3 b) { return length(Vector2{a.x - b.x, a.z - b.z}); }

}  // namespace morva
