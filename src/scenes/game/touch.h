// What fingers do in the field.
#pragma once
#include "engine/base/types.h"
#include "engine/draw/ray.h"

namespace morva {

/// From now on the scene's place behind all menus is told of fingers.
void listenToFingers();
/// What lies behind a pixel of the screen now.
Ray sightAt(Vector2 point);
/// A tap. The first one on somebody chooses them as the target. False when it was for nobody.
bool touchField(const Ray& sight);
/// Dragging turns the camera, pinching brings it nearer. Once a frame.
void turnCamera();

}  // namespace morva
