/*
 * Plays and draws one scene world for an object. Setup comes first: it flattens the node tree into
 * a list of meshes and builds the pose that shares ownership of the world. While the animation
 * plays, onStep moves the clock and turns its seconds into the file's time; draw then poses the
 * world at that time and hands pose and look to the meshes. Queue numbers run on from mesh to
 * mesh, and the controller carries them from model to model.
 */
#include "gfx/scenegraph/behaviour.h"

#include "engine/base/clock.h"
#include "engine/base/numbers.h"

namespace morva {

Ref<SceneObject> M3GBehaviour::CreateBehaviourObject(std::string name,
                                                     std::shared_ptr<const M3GWorld> world,
                                                     bool ignoreH3TMeshBoundsSort,
                                                     SceneObject* parent) {
  auto& object = SceneObject::create(std::move(name), parent);
  object.add<M3GBehaviour>().Setup(std::move(world), ignoreH3TMeshBoundsSort);
  return object;
}

void M3GBehaviour::Setup(std::shared_ptr<const M3GWorld> world, bool ignoreH3TMeshBoundsSort) {
  _look.blend = world->blend;
  _look.depthWrite = world->depthWrite;
  _meshes.clear();
  auto addMeshes = [&](auto& self, int node) -> void {
    const auto& [parent, children, transform, tracks, shape] = world->nodes[size_t(node)];
    if (shape >= 0) _meshes.emplace_back(*world, node);
    for (int child : children) self(self, child);
  };
  addMeshes(addMeshes, world->root);
  // Stable, so meshes of equal size keep the order of the node walk.
  if (!ignoreH3TMeshBoundsSort)
    std::ranges::stable_sort(_meshes, std::ranges::greater(), &m3g::ShownMesh::size);
  // Gives the pointer away, so it has to follow the steps that read `world`. The queue step below
  // needs the pose in turn, as GetWorld() is null without it.
  _pose.emplace(std::move(world));
  SetRenderType(_renderType);
}

void M3GBehaviour::SetupAnimation(int32 fps) {
  _fps = fps;
  _seconds = 0;
}

void M3GBehaviour::StopAnimation() {
  _plays = false;
  OverrideAnimationTime(0);
}

void M3GBehaviour::OverrideAnimationTime(float seconds) {
  if (_fps < 1) _fps = 30;
  _seconds = seconds;
  // At 30 fps, 2 seconds give 2 * 0.5 * 1000 = 1000 units.
  _frames = toWhole<int32>(seconds * (float(_fps) / 60) * 1000);
}

void M3GBehaviour::onStep() {
  if (_plays) OverrideAnimationTime(_seconds + clock().frameSeconds());
}

void M3GBehaviour::SetRenderType(RenderType type, int32 offset) {
  _renderType = type;
  OverrideRenderQueue(GetRenderQueue(type, offset));
}

int32 M3GBehaviour::OverrideRenderQueue(int32 first) {
  _renderQueue = first;
  for (auto& mesh : _meshes) first = mesh.OverrideRenderQueue(first, *GetWorld());
  return first;
}

void M3GBehaviour::SetAfterImageIndex(int32 index) {
  OverrideDepthWrite(index < 1 ? m3g::DepthWrite::DEPTH_NONE : m3g::DepthWrite::DEPTH_FALSE);
}

void M3GBehaviour::OverrideTextureFilterMode(Filter filter) {
  if (!_pose) return;
  for (const auto& texture : GetWorld()->textures)
    if (texture.picture) texture.picture->filter = filter;
}

void M3GBehaviour::UpdateFigureAnimation(std::span<const Matrix4> figureBones) {
  for (auto& mesh : _meshes)
    if (mesh.mesh().skinned()) mesh.followFigure(figureBones);
}

void M3GBehaviour::draw(DrawList& list) {
  if (!_pose) return;
  // Must come before the root's matrix is read below, or the model would be placed by its previous
  // pose.
  _pose->animate(_frames);
  // What the world holds is mirrored; the world's own motion isn't.
  Matrix4 place =
      object().worldMatrix() * _pose->matrix(GetWorld()->root) * Matrix4::scaling({-1, 1, 1});
  for (auto& mesh : _meshes) mesh.draw(list, place, *_pose, _look);
}

void M3GBehaviourController::UpdateM3GBehaviourRenderQueues() {
  std::map<RenderType, int32> next;
  for (auto& model : object().allBelow<M3GBehaviour>(true)) {
    // try_emplace leaves an existing entry alone, so the band's start counts just for a type's
    // first model. If that is 3000 and the model takes two queues, the type's next model starts at
    // 3002. A later SetRenderType on a model undoes this numbering.
    auto [queue, isFirst] =
        next.try_emplace(model->renderType(), GetRenderQueue(model->renderType()));
    queue->second = model->OverrideRenderQueue(queue->second);
  }
}

}  // namespace morva
