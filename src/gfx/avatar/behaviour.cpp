/*
 * Puts an avatar together from figures that move by one set of bones, and animates and draws it.
 * Setup takes the parts and makes the extras; update settles the action and frame and marks the
 * pose as out of date; the bones are then computed once, by whichever of the extras or draw needs
 * them first. Effects sit on scene objects that stand for single bones and are made when first
 * asked for, while UV animations get all the bones. Without a body, update and draw do nothing.
 */
#include "gfx/avatar/behaviour.h"

#include "engine/base/clock.h"
#include "gfx/avatar/extras.h"
#include "gfx/figure/behaviour.h"
#include "gfx/scenegraph/behaviour.h"

namespace morva {

void AvatarBehaviour::Setup(AvatarParts parts) {
  for (auto& world : _uvAnimations)
    if (world) destroy(Ref<SceneObject>(world->object()));
  for (auto& effect : _effects) destroy(effect.object);
  _uvAnimations.clear(), _effects.clear();

  // The order is that of the part numbers, by which draw looks into the skins and tells which one
  // is the face.
  Figure* figures[kParts] = {&parts.body, &parts.face,   &parts.hair,
                             &parts.hat,  &parts.weapon, &parts.decoration};
  size_t bones = 0;
  for (size_t i = 0; i < kParts; ++i) {
    // A hat may have more bones than the body, so the largest number counts. It has to be read
    // before the figure is moved away below.
    bones = std::max(bones, size_t(figures[i]->GetBoneNum()));
    _skins[i] = *figures[i] ? FigureSkin(std::move(*figures[i])) : FigureSkin();
  }
  _bones.assign(bones, {});
  _posed = false;
  SetMtra(parts.mtra);
  SetHiddenHair(parts.hiddenHair);

  for (auto& world : parts.uvAnimations) {
    auto object = M3GBehaviour::CreateBehaviourObject("uvAnimParts", world, false, &this->object());
    auto& shown = _uvAnimations.emplace_back(object->find<M3GBehaviour>());
    shown->PlayAnimation();
  }
  for (auto& effect : parts.effects) add(effect);
  // The mode may have been set before these skins and extras existed.
  SetRenderTextureMode(_forRenderTexture);
}

// Leaves out an effect that its bone already has, one on a bone that the body lacks, and one with
// nothing to show. If it has both a figure and a world, the figure is taken; the other methods
// rely on exactly one being set.
void AvatarBehaviour::add(const AvatarParts::Effect& effect) {
  auto bone = GetBoneTransform(effect.bone);
  bool known = std::ranges::any_of(_effects, [&](auto& other) {
    return other.bone == effect.bone && other.effect == effect.effect;
  });
  if (!bone || known || !(effect.figure || effect.world)) return;
  Effect shown{.bone = effect.bone, .effect = effect.effect};
  if (effect.figure) {
    shown.object = MCBehaviour::CreateBehaviourObject("boneEffect", effect.figure, bone.get());
    shown.figure = shown.object->find<MCBehaviour>();
    shown.figure->m_animFrameRate = 15;
  } else {
    shown.object =
        M3GBehaviour::CreateBehaviourObject("boneEffect", effect.world, false, bone.get());
    shown.world = shown.object->find<M3GBehaviour>();
  }
  _effects.push_back(shown);
}

void AvatarBehaviour::update() {
  if (!GetBodyFigure()) return;
  if (m_animFrameRate < 1) m_animFrameRate = 30;
  // With 3 actions, index 7 becomes 2; without any, the action is 0.
  _action = std::clamp(m_animIndex, 0, std::max(_mtra ? _mtra->actions() - 1 : 0, 0));
  auto frames = float(_mtra ? _mtra->frames(_action) : 0);
  _frame = frames < 1 ? 0 : m_animPlayingTime * float(m_animFrameRate);
  // At 30 frames a second, 1.5 seconds are frame 45. Of 40 frames, a loop then shows 5, and an
  // animation that runs once stays at 40.
  if (_frame > frames) _frame = m_animLoop ? std::fmod(_frame, frames) : frames;
  // The time is written back, so it doesn't grow beyond the animation's length.
  m_animPlayingTime = _frame / float(m_animFrameRate);
  _posed = false;
  if (object().active()) moveExtras(), colorExtras();
  // Comes last, so that this update shows the time as it stood at its start.
  if (m_autoAnim) m_animPlayingTime += clock().frameSeconds();
}

// Needs a body. Further calls before the next update cost nothing.
void AvatarBehaviour::pose() {
  if (!std::exchange(_posed, true))
    GetBodyFigure().shape->pose(_mtra.get(), _action, _frame, _bones);
}

Ref<SceneObject> AvatarBehaviour::GetBoneTransform(int32 bone) {
  if (bone < 0 || bone >= GetBodyFigure().GetBoneNum()) return nullptr;
  auto& object = _boneObjects[bone];
  if (!object) {
    object = SceneObject::create("bone_" + std::to_string(bone), &this->object());
    // Otherwise the new object would stay out of place until the next update.
    moveExtras();
  }
  return object;
}

void AvatarBehaviour::moveExtras() {
  if (_boneObjects.empty() && _uvAnimations.empty()) return;
  pose();
  float scale = 1 / GetBodyFigure().units;
  for (auto& [bone, object] : _boneObjects) {
    // Bone objects outlive a Setup, so some may belong to bones that the present figures don't
    // have.
    if (!object || size_t(bone) >= _bones.size()) continue;
    auto [at, turn, size] = Placement::of(_bones[size_t(bone)]);
    // The figure is shown as in a mirror, which turns everything the other way around y and z.
    object->setLocal({Vector3{-at.x, at.y, at.z} * scale, {turn.x, -turn.y, -turn.z, turn.w}});
  }
  if (_uvAnimations.empty()) return;
  // A copy, because draw needs the bones in the figure's own units. Only the last column, the
  // position, is scaled.
  auto scaled = _bones;
  for (auto& bone : scaled)
    for (int row = 0; row < 3; ++row) bone(row, 3) *= scale;
  for (auto& world : _uvAnimations) world->UpdateFigureAnimation(scaled);
}

void AvatarBehaviour::colorExtras() {
  // The parts take the first six places in the queue, so the extras start at 6 and are drawn in a
  // fixed order. Each takes a place even when it is hidden.
  int32 offset = queueOffset() + kParts;
  int32 image = m_renderType == RenderType::PLAYER_AFTERIMAGE ? m_afterImageIndex : 0;
  auto color = [&](auto& shown, bool visible) {
    shown.SetAfterImageIndex(image);
    shown.SetRenderType(GetRenderTypeAlpha(), offset++);
    shown.SetBaseColor(_base);
    shown.SetVisibility(visible);
  };
  for (auto& world : _uvAnimations) color(*world, shownExtras().uvAnimations);
  for (auto& effect : _effects)
    if (effect.figure)
      color(*effect.figure, shownExtras().boneEffects);
    else
      color(*effect.world, shownExtras().boneEffects);
}

int32 AvatarBehaviour::queueOffset() const {
  return m_renderType == RenderType::PLAYER_AFTERIMAGE
             ? GetAfterImageRenderQueueOffset(m_afterImageIndex)
             : 0;
}

// The extras of a player go with that player's ADDPARTS type, and those of an afterimage keep its
// type.
RenderType AvatarBehaviour::GetRenderTypeAlpha() const {
  switch (m_renderType) {
    case RenderType::OTHER_PLAYER:
    case RenderType::OTHER_PLAYER_ADDPARTS:
      return RenderType::OTHER_PLAYER_ADDPARTS;
    case RenderType::PLAYER:
    case RenderType::PLAYER_ADDPARTS:
      return RenderType::PLAYER_ADDPARTS;
    case RenderType::PLAYER_AFTERIMAGE:
      return m_renderType;
    default:
      return RenderType::SCRIPT_OBJECT_ALPHA;
  }
}

void AvatarBehaviour::SetEffectColor(Color color) {
  for (auto& effect : _effects)
    if (effect.figure)
      effect.figure->SetEmissiveColor(color);
    else
      effect.world->OverrideMeshEmissiveColor(color);
}

void AvatarBehaviour::SetRenderTextureMode(bool on) {
  _forRenderTexture = on;
  for (auto& skin : _skins) skin.SetRenderTextureMode(on);
  for (auto& world : _uvAnimations) world->SetRenderTextureMode(on);
  for (auto& effect : _effects)
    effect.figure ? effect.figure->SetRenderTextureMode(on)
                  : effect.world->SetRenderTextureMode(on);
}

void AvatarBehaviour::draw(DrawList& list) {
  auto& body = GetBodyFigure();
  if (!body) return;
  float scale = 1 / body.units;
  // The negative x makes the mirror image that moveExtras allows for.
  Matrix4 place = object().worldMatrix() * Matrix4::scaling({-scale, scale, scale});
  pose();
  _toWorld.assign(_bones.size(), place);  // also for bones that only a hat has
  // Works from right to left: out of the rest pose, into the present one, then to the object's
  // place in the world.
  for (size_t i = 0; i < body.shape->bones.size(); ++i)
    _toWorld[i] = place * _bones[i] * body.shape->bones[i].fromRest;

  // The image with index 0 still writes depth and keeps its face; the later ones do neither.
  bool isImage = m_renderType == RenderType::PLAYER_AFTERIMAGE && m_afterImageIndex > 0;
  for (int part = 0; part < kParts; ++part) {
    auto& skin = _skins[size_t(part)];
    bool faceless = part == Face && m_afterImageIndex > 0;
    if (!skin.figure() || !_shown[size_t(part)] || faceless) continue;
    skin.setLook({.base = _base,
                  .emission = _emission,
                  .queue = GetRenderQueue(m_renderType, queueOffset() + part),
                  .forceDepthWriteOff = isImage});
    skin.draw(list, _toWorld);
  }
}

}  // namespace morva
