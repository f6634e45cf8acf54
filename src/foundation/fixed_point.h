// Whole numbers in 4096ths, and the way that motion tables describe a bone.
#pragma once
#include <cmath>

#include "engine/base/numbers.h"
#include "engine/math/matrix.h"

namespace morva {

constexpr int32 floatToInnerInt(float value) { return toWhole<int32>(double(value) * 4096); }
constexpr float innerIntToFloat(int32 value) { return float(value) / 4096; }

/// Scales, rolls about z (in degrees), turns z to `face` the shortest way, and moves. A face
/// without length gives the identity; one along z, either way, turns nothing.
inline Matrix4 boneMatrix(Vector3 move, Vector3 face, float roll, Vector3 scale = {1, 1, 1}) {
  float size = length(face), aside = std::hypot(face.x, face.y);
  if (!(size > 0)) return {};
  Quaternion turn;
  if (aside >= 0.001f)
    turn =
        Quaternion::about({-face.y / aside, face.x / aside, 0}, degrees(std::acos(face.z / size)));
  return Matrix4::placed(move, turn * Quaternion::about({0, 0, 1}, roll), scale);
}

}  // namespace morva
