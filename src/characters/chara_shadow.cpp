/*
 * Keeps a downward projector above a character by setting its position and rotation anew in every
 * late step; castOnGround makes or destroys that object below the character.
 */
#include "characters/chara_shadow.h"

#include "engine/base/log.h"
#include "gfx/model_factory.h"
#include "world/shadow_plane.h"

namespace morva {

void CharaShadowProj::onStart() {
  const auto projector = object().find<Projector>();
  if (projector && projector->material) return;
  logError("a character's shadow has no projector, or that has no material");
  setEnabled(false);
}

void CharaShadowProj::onLateStep() {
  if (!characterTransform) return;
  object().setPosition(characterTransform->position() + Vector3{0, yOffset, 0});
  object().setRotation(Quaternion::euler({90, 0, 0}));
}

void castOnGround(SceneObject& who, bool casts) {
  // Asking twice for a shadow adds no second one, and asking for none where there is none does
  // nothing.
  const auto old = who.findBelow<CharaShadowProj>(true);
  if (!casts && old) destroy(Ref<SceneObject>(old->object()));
  if (!casts || old) return;
  auto& shadow = ModelFactory::Instantiate<CharaShadowProj>(&who);
  shadow.characterTransform = who;
  shadow.object().find<Projector>()->material = shadowMaterial();
}

}  // namespace morva
