// Shadows of characters, and marks on the ground.
#pragma once
#include <memory>

#include "engine/draw/drawable.h"
#include "engine/draw/material.h"
#include "engine/object/scene_object.h"

namespace morva {

/// Casts the first texture of its material along its object's z, onto all that lies in its box.
class Projector : public Component {
 public:
  float size = 1;    // half the box's height
  float aspect = 1;  // width / height
  float nearest = 0.1f, farthest = 100;
  uint32 layers = 0xFFFFFFFF;  // that it falls on, one bit each
  std::shared_ptr<Material> material;

  /// Called after all meshes were added.
  void cast(DrawList& list);

  MEMBERS(Projector, Component, size, aspect, nearest, farthest, layers, material)

 private:
  Matrix4 _toBox;
};

}  // namespace morva
