/*
 * Plays and draws one figure. Setup takes the figure and resets its look; onLateStep turns the
 * playing time into a frame, and draw poses the bones for that frame and hands them to the skin.
 */
#include "gfx/figure/behaviour.h"

#include "engine/base/clock.h"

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
  // The remainder makes the action loop: 1.5 seconds at 30 per second is 45, which in an action of
  // 40 frames shows frame 5. Time advances only afterwards, so a new action shows its starting
  // time first.
  _frame = frames > 0 ? std::fmod(m_animPlayingTime * float(m_animFrameRate), float(frames)) : 0;
  if (m_autoAnim) m_animPlayingTime += clock().frameSeconds();
}

void MCBehaviour::draw(DrawList& list) {
  if (!GetFigure()) return;
  auto& shape = *GetFigure().shape;
  float scale = 1 / GetFigure().units;
  // Divides by the figure's units to get the world's size, and mirrors x.
  Matrix4 place = object().worldMatrix() * Matrix4::scaling({-scale, scale, scale});
  if (!_updatesOffScreen && !list.sees(*shape.mesh, place)) return;
  _bones.resize(shape.bones.size());
  GetFigure().pose(m_animIndex, _frame, _bones, place);
  // fromRest has to act first, taking a vertex from the rest pose to its bone, before the posed
  // bone places it.
  for (size_t i = 0; i < _bones.size(); ++i) _bones[i] = _bones[i] * shape.bones[i].fromRest;
  _skin.setLook(_look);
  _skin.draw(list, _bones);
}

}  // namespace morva
