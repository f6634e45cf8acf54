// What fingers do in the field.
#pragma once
#include "engine/base/types.h"
#include "engine/draw/ray.h"

namespace morva {

/// From now on the scene's place behind all menus is told of fingers.
void listenToFingers();
/// What lies behind a pixel of the screen.
struct FieldSight {
  Ray ray;
  std::optional<Hit> first;  // of all who can be touched
};
FieldSight sightAt(Vector2 point);  // now
/// A tap. The first one on somebody chooses them as the target. False when it was for nobody.
bool touchField(const FieldSight& sight);
/// Dragging turns the camera, pinching brings it nearer. Once a frame.
void turnCamera();

}  // namespace morva
