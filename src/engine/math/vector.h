// Points, directions and sizes.
#pragma once
#include <cmath>

namespace morva {

// Equality compares the parts exactly, without tolerance, so results that differ only by rounding
// are unequal.
struct Vector2 {
  float x = 0, y = 0;

  friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
  friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
  // Part by part, not a dot product: (2, 3) * (4, 5) is (8, 15).
  friend constexpr Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
  friend constexpr Vector2 operator*(Vector2 a, float s) { return {a.x * s, a.y * s}; }
  friend constexpr Vector2 operator/(Vector2 a, float s) { return {a.x / s, a.y / s}; }
  constexpr Vector2 operator-() const { return {-x, -y}; }
  Vector2& operator+=(Vector2 b) { return *this = *this + b; }
  Vector2& operator-=(Vector2 b) { return *this = *this - b; }
  friend bool operator==(Vector2, Vector2) = default;
};

struct Vector3 {
  float x = 0, y = 0, z = 0;

  friend constexpr Vector3 operator+(Vector3 a, Vector3 b) {
    return {a.x + b.x, a.y + b.y, a.z + b.z};
  }
  friend constexpr Vector3 operator-(Vector3 a, Vector3 b) {
    return {a.x - b.x, a.y - b.y, a.z - b.z};
  }
  friend constexpr Vector3 operator*(Vector3 a, Vector3 b) {
    return {a.x * b.x, a.y * b.y, a.z * b.z};
  }
  friend constexpr Vector3 operator*(Vector3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
  // Doesn't check for zero; normalized() tests the length before it divides.
  friend constexpr Vector3 operator/(Vector3 a, float s) { return {a.x / s, a.y / s, a.z / s}; }
  constexpr Vector3 operator-() const { return {-x, -y, -z}; }
  Vector3& operator+=(Vector3 b) { return *this = *this + b; }
  Vector3& operator-=(Vector3 b) { return *this = *this - b; }
  friend bool operator==(Vector3, Vector3) = default;
};

struct Vector4 {
  float x = 0, y = 0, z = 0, w = 0;
  friend bool operator==(Vector4, Vector4) = default;
};

constexpr float dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
constexpr float dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// The order matters: x cross y is z, y cross x is -z. Parallel vectors give zero, which
// Quaternion::look uses to notice that up and forward coincide.
constexpr Vector3 cross(Vector3 a, Vector3 b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float length(Vector2 v) { return std::sqrt(dot(v, v)); }
inline float length(Vector3 v) { return std::sqrt(dot(v, v)); }
/// The same direction with length 1; a vector too short to have one gives zero.
inline Vector3 normalized(Vector3 v) {
  // NaN fails the comparison below as well and gives zero, so callers can test the result against
  // Vector3{} alone.
  float size = length(v);
  return size > 1e-12f ? v / size : Vector3{};
}
template <class V>
constexpr V lerp(V a, V b, float t) {
  // t isn't clamped: from 10 to 20, 1.5 gives 25. Works for any type that can be added, subtracted
  // and scaled by a float.
  return a + (b - a) * t;
}

/// x, y is the corner with the smallest values.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;
  constexpr float right() const { return x + width; }
  constexpr float top() const { return y + height; }
  constexpr Vector2 size() const { return {width, height}; }
  constexpr Vector2 center() const { return {x + width / 2, y + height / 2}; }
  constexpr bool contains(Vector2 p) const {
    // The lower edges belong to the rectangle, the upper ones don't: one from 0 to 10 contains 0
    // but not 10. Neighbours that share an edge therefore don't both claim a point on it, and a
    // width or height of zero contains nothing.
    return p.x >= x && p.x < right() && p.y >= y && p.y < top();
  }
  friend bool operator==(Rect, Rect) = default;
};

inline constexpr float kPi = 3.14159265358979f;
// The trigonometric functions of the standard library take radians, while the angles in
// Quaternion's interface are degrees; 90 degrees are about 1.5708.
constexpr float radians(float degrees) { return degrees * (kPi / 180); }
constexpr float degrees(float radians) { return radians * (180 / kPi); }

}  // namespace morva
