// What fingers do in the field.
#pragma once
#include "scenes/game/field_sight.h"

namespace morva {

/// From now on the scene's place behind all menus is told of fingers.
void listenToFingers();
/// A tap. The first one on somebody chooses them as the target. False when it was for nobody.
bool touchField(const FieldSight& sight);
/// Dragging turns the camera, pinching brings it nearer. Once a frame.
void turnCamera();

}  // namespace morva
