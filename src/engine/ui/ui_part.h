// Base of the components that decide how an element looks and how much room it takes.
#pragma once
#include "engine/ui/visible.h"

namespace morva {

enum class Axis { Horizontal, Vertical };
constexpr float& along(Axis axis, Vector2& v) { return axis == Axis::Horizontal ? v.x : v.y; }
constexpr float along(Axis axis, const Vector2& v) { return axis == Axis::Horizontal ? v.x : v.y; }

class UIPart : public Component {
 public:
  /// Comes before all else when its canvas is painted anew.
  virtual void showState() {}
  /// The length that its content asks for; the height depends on the present width. 0: any.
  virtual float needed(Axis) { return 0; }

  MEMBERS(UIPart, Component)
};

/// The first running part of that class.
template <class T>
T* partOf(const SceneObject& object) {
  T* part = object.find<T>().get();
  return part && part->enabled() ? part : nullptr;
}

}  // namespace morva
