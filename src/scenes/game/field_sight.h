// Whom a finger on the field means.
#pragma once
#include "engine/draw/ray.h"

namespace morva {

/// What lies behind a pixel of the screen.
struct FieldSight {
  Ray ray;
  std::optional<Hit> first;  // of all who can be touched
  int32 person = -1;         // the panel of somebody of the story, who is drawn nearer to it
};
FieldSight sightAt(Vector2 point);  // now

}  // namespace morva
