// The round shadow under whoever stands on the ground.
#pragma once
#include "engine/draw/mesh_renderer.h"

namespace morva {

class ShadowGen : public MeshRenderer {
 public:
  /// As steep as the ground there, and just above it. Nothing while the player wants no shadows.
  void draw(DrawList& list) override;

 protected:
  void onStart() override;
  MEMBERS(ShadowGen, MeshRenderer)
};

/// Dark in the middle, gone at the rim.
std::shared_ptr<Material> shadowMaterial();

/// One at the most, below the object.
void castShadow(SceneObject& who, bool casts);

}  // namespace morva
