#include "gfx/figure/behaviour.h"

#include "engine/base/clock.h"
#include "engine/draw/ray.h"

namespace morva {

Ref<SceneObject> MCBehaviour::CreateBehaviourObject(std::string name, Figure figure,
                                                    SceneObject* parent) {
  if (!figure) return nullptr;
  auto& object = SceneObject::create(std::move(name), parent);
  object.add<MCBehaviour>().Setup(std::move(figure));
  return object;
}

void MCBehaviour::Setup(Figure figure) {
  _skin = FigureSkin(std::move(figure));
  Initialized();
  SetRenderType(RenderType::SCRIPT_OBJECT_OPAQUE);
}

void MCBehaviour::Initialized() {
  SetBaseColor({});
  SetEmissiveColor({0, 0, 0, 1});
  SetForceBlendAdd(false);
}

void MCBehaviour::AddLastKeyFrame(int32 action) {
  if (auto& motions = GetFigure().mtra) _skin.setMotions(MCMtra::closed(motions, action));
}

void MCBehaviour::SetRenderType(RenderType type, int32 offset) {
  _look.queue = GetRenderQueue(type, offset);
}

void MCBehaviour::onLateStep() {
  if (!GetFigure()) return;
  m_animIndex = std::clamp(m_animIndex, 0, std::max(GetFigure().GetAnimationNum() - 1, 0));
  if (m_animFrameRate < 1) m_animFrameRate = 30;
  int32 frames = GetFigure().GetAnimationFrameMax(m_animIndex);
  _frame = frames > 0 ? std::fmod(m_animPlayingTime * float(m_animFrameRate), float(frames)) : 0;
  if (m_autoAnim) m_animPlayingTime += clock().frameSeconds();
}

Matrix4 MCBehaviour::place() const {
  const float scale = 1 / GetFigure().units;
  return object().worldMatrix() * Matrix4::scaling({-scale, scale, scale});
}

void MCBehaviour::pose(std::vector<Matrix4>& bones) const {
  const auto& shape = *GetFigure().shape;
  bones.resize(shape.bones.size());
  GetFigure().pose(m_animIndex, _frame, bones, place());
  for (size_t i = 0; i < bones.size(); ++i) bones[i] = bones[i] * shape.bones[i].fromRest;
}

std::optional<float> MCBehaviour::enter(const Ray& ray) const {
  std::optional<float> nearest;
  if (!GetFigure()) return nearest;
  std::vector<Matrix4> bones;
  pose(bones);
  const MeshData& mesh = GetFigure().shape->mesh->data();
  std::vector<Vector3> points(mesh.positions.size());
  for (size_t i = 0; i < points.size(); ++i)
    for (size_t k = 0; k < 4; ++k)
      if (const float weight = mesh.boneWeights[i].weights[k]; weight > 0)
        points[i] =
            points[i] + bones[mesh.boneWeights[i].bones[k]].point(mesh.positions[i]) * weight;
  for (const auto& corners : mesh.triangles)
    for (size_t i = 0; i + 2 < corners.size(); i += 3) {
      const Vector3 a = points[corners[i]], ab = points[corners[i + 1]] - a,
                    ac = points[corners[i + 2]] - a, from = ray.origin - a;
      const Vector3 u = cross(ray.direction, ac), v = cross(from, ab);
      const float room = dot(ab, u);
      if (room == 0) continue;  // seen from its edge
      const float alongB = dot(from, u) / room, alongC = dot(ray.direction, v) / room;
      const float away = dot(ac, v) / room;
      if (alongB >= 0 && alongC >= 0 && alongB + alongC <= 1 && away > 0 &&
          (!nearest || away < *nearest))
        nearest = away;
    }
  return nearest;
}

void MCBehaviour::draw(DrawList& list) {
  if (!GetFigure()) return;
  if (!_updatesOffScreen && !list.sees(*GetFigure().shape->mesh, place())) return;
  pose(_bones);
  _skin.setLook(_look);
  _skin.draw(list, _bones);
}

}  // namespace morva
