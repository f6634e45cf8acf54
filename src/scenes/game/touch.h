// What fingers do in the field.
#pragma once
#include "engine/base/types.h"
#include "engine/math/vector.h"

namespace morva {

/// From now on the scene's place behind all menus is told of fingers.
void listenToFingers();
/// A tap, in pixels. The first one on somebody chooses them as the target. False when it was for
/// nobody.
bool touchField(Vector2 point);
/// Dragging turns the camera, pinching brings it nearer. Once a frame.
void turnCamera();

}  // namespace morva
