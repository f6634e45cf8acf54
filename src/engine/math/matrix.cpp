/*
 * Builds rotations as quaternions and transforms as matrices, and takes both apart again.
 * Translation, scaling, rotation and orthographic matrices all come from Matrix4::placed, while
 * Quaternion::look goes the other way: it lays out three axes as a matrix and lets Placement::of
 * find the quaternion. An axis without direction or a matrix without volume gives the identity.
 */
#include "engine/math/matrix.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace morva {

Quaternion Quaternion::about(Vector3 axis, float degrees) {
  axis = morva::normalized(axis);
  if (axis == Vector3{}) return {};
  // The product with a vector applies the angle twice, hence the half: 90 degrees about y gives
  // (0, 0.707, 0, 0.707), which turns z to x.
  float half = radians(degrees) / 2, s = std::sin(half);
  return {axis.x * s, axis.y * s, axis.z * s, std::cos(half)};
}

Quaternion Quaternion::euler(Vector3 degrees) {
  // eulerAngles solves for exactly this order, so change one only together with the other.
  return about({0, 1, 0}, degrees.y) * about({1, 0, 0}, degrees.x) * about({0, 0, 1}, degrees.z);
}

Quaternion Quaternion::look(Vector3 forward, Vector3 up) {
  Vector3 z = morva::normalized(forward);
  if (z == Vector3{}) return {};
  Vector3 x = morva::normalized(cross(up, z));
  // With the default up, looking straight up or down leaves the cross product zero; z.y is then 1
  // or -1, and (1, 0, 0) is at right angles to it.
  if (x == Vector3{}) x = std::abs(z.y) > 0.5f ? Vector3{1, 0, 0} : Vector3{0, 0, 1};
  Vector3 y = cross(z, x);
  Matrix4 matrix;
  matrix.m = {x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, 0, 0, 0, 1};
  return Placement::of(matrix).rotation;
}

Vector3 Quaternion::eulerAngles() const {
  auto turn = [](float degrees) {
    float wrapped = std::fmod(degrees, 360.f);
    return wrapped < 0 ? wrapped + 360 : wrapped;
  };
  // Rounding can push the sine just past 1, where asin would give NaN.
  float sinX = std::clamp(2 * (w * x - y * z), -1.f, 1.f);
  // Only the difference or sum of the y and z turns counts here, so y takes it all: euler({90, 30,
  // 10}) reads back as (90, 20, 0).
  if (std::abs(sinX) > 0.999999f)  // straight up or down: y and z turn about the same axis
    return {sinX > 0 ? 90.f : 270.f, turn(degrees(2 * std::atan2(y, w))), 0};
  // asin stays within 90 degrees of level, so euler({120, 0, 0}) reads back as (60, 180, 180),
  // which is the same rotation.
  return {turn(degrees(std::asin(sinX))),
          turn(degrees(std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y)))),
          turn(degrees(std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z))))};
}

Quaternion Quaternion::normalized() const {
  float size = std::sqrt(x * x + y * y + z * z + w * w);
  if (!(size > 1e-12f)) return {};
  return {x / size, y / size, z / size, w / size};
}

Quaternion slerp(Quaternion a, Quaternion b, float t) {
  float cosine = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
  float sign = cosine < 0 ? -1.f : 1.f;  // the shorter way round
  cosine = std::min(cosine * sign, 1.f);
  float from = 1 - t, to = t;
  // Closer than this the sine nears zero and the division loses precision, so the plain weights
  // serve and normalized() mends the length. Halfway from no turn to 90 degrees about y, both
  // weights are 0.541 and the result turns by 45.
  if (cosine < 0.9995f) {
    float angle = std::acos(cosine), sine = std::sin(angle);
    from = std::sin(from * angle) / sine;
    to = std::sin(to * angle) / sine;
  }
  to *= sign;
  return Quaternion{a.x * from + b.x * to, a.y * from + b.y * to, a.z * from + b.z * to,
                    a.w * from + b.w * to}
      .normalized();
}

Matrix4 Matrix4::translation(Vector3 by) { return placed(by, {}, {1, 1, 1}); }
Matrix4 Matrix4::scaling(Vector3 by) { return placed({}, {}, by); }
Matrix4 Matrix4::rotation(Quaternion by) { return placed({}, by, {1, 1, 1}); }

Matrix4 Matrix4::placed(Vector3 p, Quaternion q, Vector3 s) {
  // The columns are the scaled axes after the turn; the bottom row stays 0, 0, 0, 1, which
  // inverseOfPlace looks for.
  Vector3 x = q * Vector3{s.x, 0, 0}, y = q * Vector3{0, s.y, 0}, z = q * Vector3{0, 0, s.z};
  Matrix4 result;
  result.m = {x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, p.x, p.y, p.z, 1};
  return result;
}

Matrix4 Matrix4::perspective(float fieldOfView, float aspect, float near, float far) {
  float zoom = 1 / std::tan(radians(fieldOfView) / 2);
  // Depth ends up in w, so dividing by w maps near to -1 and far to 1. With near 1 and far 3, z
  // becomes 2z - 3: depth 1 gives -1 / 1, depth 3 gives 3 / 3.
  Matrix4 result = scaling({zoom / aspect, zoom, (far + near) / (far - near)});
  result(2, 3) = -2 * far * near / (far - near);
  result(3, 2) = 1;
  result(3, 3) = 0;
  return result;
}

Matrix4 Matrix4::orthographic(float left, float right, float bottom, float top, float near,
                              float far) {
  Vector3 size{right - left, top - bottom, far - near};
  // These are sums, twice the true middle, to match the 2 in the scale: from 0 to 800, x becomes x
  // / 400 - 1.
  Vector3 middle{right + left, top + bottom, far + near};
  return placed(Vector3{-middle.x / size.x, -middle.y / size.y, -middle.z / size.z}, {},
                {2 / size.x, 2 / size.y, 2 / size.z});
}

Matrix4 operator*(const Matrix4& a, const Matrix4& b) {
  Matrix4 result;
  for (int column = 0; column < 4; ++column)
    for (int row = 0; row < 4; ++row)
      result(row, column) = a(row, 0) * b(0, column) + a(row, 1) * b(1, column) +
                            a(row, 2) * b(2, column) + a(row, 3) * b(3, column);
  return result;
}

Vector3 Matrix4::point(Vector3 p) const {
  Vector3 moved = direction(p) + Vector3{m[12], m[13], m[14]};
  float w = m[3] * p.x + m[7] * p.y + m[11] * p.z + m[15];
  // A placing matrix gives exactly 1 and needs no division; 0, as for a point at the eye of a
  // perspective, can't be divided by.
  return w == 1 || w == 0 ? moved : moved / w;
}

Vector3 Matrix4::direction(Vector3 d) const {
  return {m[0] * d.x + m[4] * d.y + m[8] * d.z, m[1] * d.x + m[5] * d.y + m[9] * d.z,
          m[2] * d.x + m[6] * d.y + m[10] * d.z};
}

namespace {

/// Of one that only places things, as most do; none when it leaves them no volume.
std::optional<Matrix4> inverseOfPlace(const Matrix4& place) {
  const auto& m = place.m;
  if (m[3] != 0 || m[7] != 0 || m[11] != 0 || m[15] != 1) return {};
  const double a = m[0], b = m[4], c = m[8], d = m[1], e = m[5], f = m[9], g = m[2], h = m[6],
               i = m[10];
  // The transposed cofactors: divided by the determinant, which is the volume below, they are the
  // inverse of the 3x3 part.
  const double rows[3][3] = {{e * i - f * h, c * h - b * i, b * f - c * e},
                             {f * g - d * i, a * i - c * g, c * d - a * f},
                             {d * h - e * g, b * g - a * h, a * e - b * d}};
  const double volume = a * rows[0][0] + b * rows[1][0] + c * rows[2][0];
  // None here doesn't yet mean no inverse: a scale of 1e-11 on all axes has volume 1e-33, but the
  // elimination in inverse() tests single pivots and still solves it.
  if (!(std::abs(volume) > 1e-30)) return {};
  const double part = 1 / volume;
  Matrix4 result;
  for (int r = 0; r < 3; ++r) {
    const auto [x, y, z] = rows[r];
    result(r, 0) = float(x * part), result(r, 1) = float(y * part), result(r, 2) = float(z * part);
    // The move is undone after the turn and scale: scaling by 2 and moving x by 6 inverts to a
    // scale of 0.5 and a move of -3.
    result(r, 3) = float(-(x * m[12] + y * m[13] + z * m[14]) * part);
  }
  return result;
}

}  // namespace

Matrix4 Matrix4::inverse() const {
  if (const auto place = inverseOfPlace(*this)) return *place;
  // Gauss-Jordan with the largest pivot, in double: projections are poorly scaled.
  double rows[4][8];
  for (int r = 0; r < 4; ++r)
    for (int c = 0; c < 4; ++c) rows[r][c] = (*this)(r, c), rows[r][c + 4] = r == c;
  for (int c = 0; c < 4; ++c) {
    int pivot = c;
    for (int r = c + 1; r < 4; ++r)
      if (std::abs(rows[r][c]) > std::abs(rows[pivot][c])) pivot = r;
    if (!(std::abs(rows[pivot][c]) > 1e-30)) return {};
    std::swap(rows[pivot], rows[c]);
    double scale = 1 / rows[c][c];
    for (double& value : rows[c]) value *= scale;
    for (int r = 0; r < 4; ++r) {
      if (r == c) continue;
      // Kept aside, since the loop overwrites this very element when i reaches c.
      double factor = rows[r][c];
      for (int i = 0; i < 8; ++i) rows[r][i] -= factor * rows[c][i];
    }
  }
  Matrix4 result;
  for (int r = 0; r < 4; ++r)
    for (int c = 0; c < 4; ++c) result(r, c) = float(rows[r][c + 4]);
  return result;
}

Placement Placement::of(const Matrix4& matrix) {
  const auto& m = matrix.m;
  if (!std::all_of(m.begin(), m.end(), [](float part) { return std::isfinite(part); })) return {};
  Vector3 x{m[0], m[1], m[2]}, y{m[4], m[5], m[6]}, z{m[8], m[9], m[10]};
  Vector3 scale{length(x), length(y), length(z)};
  if (!(scale.x > 0 && scale.y > 0 && scale.z > 0)) return {};
  // A quaternion can't hold a mirroring, so x takes it, and dividing by the negative scale flips
  // that axis back. A scale of (2, -3, 4) comes out as (-2, 3, 4) with a half turn about z.
  if (dot(cross(x, y), z) < 0) scale.x = -scale.x;
  x = x / scale.x, y = y / scale.y, z = z / scale.z;
  for (float* part : {&scale.x, &scale.y, &scale.z})
    if (std::abs(*part - 1) < 1e-5f) *part = 1;

  Quaternion q;
  // Each branch solves first for a component that is large enough to divide by. A half turn about
  // y has trace -1 and w 0; its branch gets s = 4 and (0, 1, 0, 0).
  if (float trace = x.x + y.y + z.z; trace > 0) {
    float s = 2 * std::sqrt(trace + 1);
    q = {(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4};
  } else if (x.x > y.y && x.x > z.z) {
    float s = 2 * std::sqrt(std::max(0.f, 1 + x.x - y.y - z.z));
    q = {s / 4, (y.x + x.y) / s, (z.x + x.z) / s, (y.z - z.y) / s};
  } else if (y.y > z.z) {
    float s = 2 * std::sqrt(std::max(0.f, 1 + y.y - x.x - z.z));
    q = {(y.x + x.y) / s, s / 4, (z.y + y.z) / s, (z.x - x.z) / s};
  } else {
    float s = 2 * std::sqrt(std::max(0.f, 1 + z.z - x.x - y.y));
    q = {(z.x + x.z) / s, (z.y + y.z) / s, s / 4, (x.y - y.x) / s};
  }
  return {.position{m[12], m[13], m[14]}, .rotation = q.normalized(), .scale = scale};
}

}  // namespace morva
