/*
 * Adds meshes to the draw list, either with their object's matrix or with one matrix a bone.
 */
#include "engine/draw/mesh_renderer.h"

namespace morva {

void MeshRenderer::draw(DrawList& list) {
  if (mesh) list.add(*mesh, materials, object().worldMatrix());
}

void SkinnedMeshRenderer::draw(DrawList& list) {
  if (!mesh) return;
  if (!mesh->skinned())
    MeshRenderer::draw(list);
  else
    list.addSkinned(*mesh, materials, pose());
}

// Rebuilt on each call, in the same vector: the next call overwrites what the returned reference
// shows. Each bind pose first takes a vertex into its bone's space, then the bone's matrix takes
// it to the world.
const std::vector<Matrix4>& SkinnedMeshRenderer::pose() {
  _pose.clear();
  if (!mesh) return _pose;
  for (const Matrix4& bindPose : mesh->data().bindPoses) {
    size_t bone = _pose.size();
    const SceneObject* place = bone < bones.size() ? bones[bone].get() : nullptr;
    _pose.push_back((place ? *place : object()).worldMatrix() * bindPose);
  }
  return _pose;
}

}  // namespace morva
