// A line of sight, and the shapes that it can touch.
#pragma once
#include <optional>
#include <utility>

#include "engine/draw/device.h"
#include "engine/object/scene_object.h"

namespace morva {

struct Ray {
  Vector3 origin, direction;  // the direction has length 1
  Vector3 at(float distance) const { return origin + direction * distance; }
};

/// An invisible body that fingers touch. It follows its object's place and scale.
class TouchShape : public Component {
 public:
  Vector3 center;
  /// How far away the ray enters the shape.
  virtual std::optional<float> enter(const Ray& ray) const = 0;
  MEMBERS(TouchShape, Component, center)
};

class TouchSphere : public TouchShape {
 public:
  float radius = 0.5f;
  std::optional<float> enter(const Ray& ray) const override;
  MEMBERS(TouchSphere, TouchShape, radius)
};

class TouchBox : public TouchShape {
 public:
  Vector3 size{1, 1, 1};
  std::optional<float> enter(const Ray& ray) const override;
  MEMBERS(TouchBox, TouchShape, size)
};

/// Stands upright: `height` from one round end to the other.
class TouchCapsule : public TouchShape {
 public:
  float radius = 0.5f, height = 2;
  std::optional<float> enter(const Ray& ray) const override;
  MEMBERS(TouchCapsule, TouchShape, radius, height)
};

/// Who is seen behind something thin goes first, also when the finger slips off them so far: beside
/// the ray, at a distance of 1.
constexpr float kSlip = .02f;
struct Hit {
  Ref<SceneObject> object;  // that owns the shape
  Vector3 point;
  float distance;
  float aside;  // so far beside the ray it is drawn, if at all; what is thin, kSlip farther
};
/// What a finger means. Shapes are wide, for fingers are: of all on the layers whose shape the ray
/// enters, or whose picture it meets, it is what is drawn nearest beside the ray, and of several
/// that the ray meets the first. At most `reach` away. Figures that a view sees through, to keep
/// its clearing in sight, leave the finger to those behind them.
std::optional<Hit> firstHit(const Ray& ray, float reach, uint32 layers = 0xFFFFFFFF,
                            const Clearing& clearing = {});
/// How far beside the ray an object is drawn, at a distance of 1, and how far away. Less means
/// nearer to the finger. `entry` is how far away the object is while nothing of it is drawn.
std::pair<float, float> nearnessOf(const SceneObject& object, const Ray& ray, float entry,
                                   float reach, const Clearing& clearing);

}  // namespace morva
