// The round shadow under whoever stands on the ground.
#pragma once
#include "engine/draw/mesh_renderer.h"

namespace morva {

/// ModelFactory::Instantiate<ShadowGen>() makes one; put it below the figure.
class ShadowGen : public MeshRenderer {
 protected:
  void onStart() override;
  MEMBERS(ShadowGen, MeshRenderer)
};

}  // namespace morva
