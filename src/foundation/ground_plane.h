// Distances and headings on the ground: height doesn't count.
#pragma once
#include "engine/math/vector.h"

namespace morva {

constexpr Vector2 SubXZ(Vector3 a, Vector3 b) { return {a.x - b.x, a.z - b.z}; }
inline float MagnitudeXZ(Vector3 a, Vector3 b) { return length(SubXZ(a, b)); }

/// Where `distance` leads from a position. The heading is in degrees: 0 goes along z, 90 along x.
inline Vector3 CalcPositionWithDirectionAndMoveValue(Vector3 position, float heading,
                                                     float distance) {
  return position + Vector3{std::sin(radians(heading)), 0, std::cos(radians(heading))} * distance;
}

}  // namespace morva
