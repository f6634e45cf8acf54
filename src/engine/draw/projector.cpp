/*
 * Builds the matrix from the world to the projector's box and casts the material with it.
 */
#include "engine/draw/projector.h"

namespace morva {

void Projector::cast(DrawList& list) {
  if (!material) return;
  // The object's scale is left out, so only the fields set the box's size.
  Matrix4 toObject = Matrix4::placed(object().position(), object().rotation(), {1, 1, 1}).inverse();
  float width = size * aspect;
  // Applied from right to left; the last step turns -1..1 into 0..1.
  _toBox = Matrix4::placed({0.5f, 0.5f, 0.5f}, {}, {0.5f, 0.5f, 0.5f}) *
           Matrix4::orthographic(-width, width, -size, size, nearest, farthest) * toObject;
  list.cast(*material, _toBox, layers);
}

}  // namespace morva
