// Distances and headings on the ground: height doesn't count. Headings are degrees: 0 looks along
// z, 90 along x.
#pragma once
#include "engine/math/vector.h"

namespace morva {

constexpr Vector2 SubXZ(Vector3 a, Vector3 b) { return {a.x - b.x, a.z - b.z}; }
inline float MagnitudeXZ(Vector3 a, Vector3 b) { return length(SubXZ(a, b)); }

/// Of a way along x and z.
inline float yawOf(Vector2 way) { return degrees(std::atan2(way.x, way.y)); }
inline float yawOf(Vector3 way) { return yawOf(Vector2{way.x, way.z}); }

/// The way that a heading looks, of length 1.
inline Vector3 wayOf(float heading) {
  return {std::sin(radians(heading)), 0, std::cos(radians(heading))};
}

/// Where `distance` leads from a position.
inline Vector3 CalcPositionWithDirectionAndMoveValue(Vector3 position, float heading,
                                                     float distance) {
  return position + wayOf(heading) * distance;
}

}  // namespace morva
