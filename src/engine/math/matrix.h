// Rotations and transforms. The world is left-handed: x right, y up, z into the picture.
#pragma once
#include <array>

#include "engine/math/vector.h"

namespace morva {

struct Quaternion {
  float x = 0, y = 0, z = 0, w = 1;

  /// Turns by `degrees` about `axis`; an axis without direction turns nothing.
  static Quaternion about(Vector3 axis, float degrees);
  /// Turns about z, then x, then y, each in degrees.
  static Quaternion euler(Vector3 degrees);
  /// Turns z to `forward`, and y as near to `up` as that allows.
  static Quaternion look(Vector3 forward, Vector3 up = {0, 1, 0});
  /// The angles that `euler` takes, each from 0 up to 360.
  Vector3 eulerAngles() const;

  constexpr Quaternion inverse() const { return {-x, -y, -z, w}; }  // of a unit quaternion
  Quaternion normalized() const;

  /// The right one turns first.
  friend constexpr Quaternion operator*(Quaternion a, Quaternion b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y,
            a.w * b.y - a.x * b.z + a.y * b.w + a.z * b.x,
            a.w * b.z + a.x * b.y - a.y * b.x + a.z * b.w,
            a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
  }
  friend constexpr Vector3 operator*(Quaternion q, Vector3 v) {
    Vector3 u{q.x, q.y, q.z}, t = cross(u, v) * 2;
    return v + t * q.w + cross(u, t);
  }
  friend bool operator==(Quaternion, Quaternion) = default;
};
Quaternion slerp(Quaternion a, Quaternion b, float t);

/// Column-major, with column vectors: m[column * 4 + row].
struct Matrix4 {
  std::array<float, 16> m{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

  static Matrix4 translation(Vector3 by);
  static Matrix4 scaling(Vector3 by);
  static Matrix4 rotation(Quaternion by);
  /// Scales, then turns, then moves.
  static Matrix4 placed(Vector3 position, Quaternion rotation, Vector3 scale);
  /// View space (z into the picture) to clip space. The field of view is vertical, in degrees.
  static Matrix4 perspective(float fieldOfView, float aspect, float near, float far);
  static Matrix4 orthographic(float left, float right, float bottom, float top, float near,
                              float far);

  float operator()(int row, int column) const { return m[size_t(column * 4 + row)]; }
  float& operator()(int row, int column) { return m[size_t(column * 4 + row)]; }

  friend Matrix4 operator*(const Matrix4& a, const Matrix4& b);
  Vector3 point(Vector3 p) const;      // with the move; a projection's w is divided out
  Vector3 direction(Vector3 d) const;  // without it
  /// The identity where there is none.
  Matrix4 inverse() const;
  friend bool operator==(const Matrix4&, const Matrix4&) = default;
};

/// A matrix taken apart. A mirrored one gives a negative x scale; a scale within rounding of 1 is
/// exactly 1; a matrix with a part that is no number or without volume gives the identity.
struct Placement {
  Vector3 position;
  Quaternion rotation;
  Vector3 scale{1, 1, 1};
  static Placement of(const Matrix4& matrix);
  Matrix4 matrix() const { return Matrix4::placed(position, rotation, scale); }
};

}  // namespace morva
