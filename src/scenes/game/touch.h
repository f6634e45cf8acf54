// What fingers do in the field.
#pragma once
#include "engine/math/vector.h"

namespace morva {

/// A tap, in pixels. The first one on somebody chooses them as the target.
void touchField(Vector2 point);
/// Dragging turns the camera, pinching brings it nearer. Once a frame.
void turnCamera();

}  // namespace morva
