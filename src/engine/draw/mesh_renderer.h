// Components that show a mesh.
#pragma once
#include <vector>

#include "engine/draw/drawable.h"
#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/object/scene_object.h"

namespace morva {

/// Shows the mesh where its object stands, submesh n with material n.
class MeshRenderer : public Drawable {
 public:
  std::shared_ptr<const Mesh> mesh;
  std::vector<std::shared_ptr<Material>> materials;

  void draw(DrawList& list) override;
  MEMBERS(MeshRenderer, Drawable, mesh, materials)
};

/// Shows the mesh in the pose of its bones, one object for each of the mesh's bind poses.
class SkinnedMeshRenderer : public MeshRenderer {
 public:
  std::vector<Ref<SceneObject>> bones;

  void draw(DrawList& list) override;
  /// What takes the mesh's vertices to the world, bone by bone. A missing bone counts as this
  /// object.
  const std::vector<Matrix4>& pose();
  MEMBERS(SkinnedMeshRenderer, MeshRenderer, bones)

 private:
  std::vector<Matrix4> _pose;
};

}  // namespace morva
