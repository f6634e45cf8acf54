/*
 * Keeps two rings for the scene and makes each at its first use. Once a frame, follow() finds the
 * target's place, unsets a target that has none, and then shows, sizes and animates the ring.
 * setNPC() sets place, size and visibility but doesn't advance the motion, which needs
 * UpdatePositionRotation().
 */
#include "battle/target_ring.h"

#include "battle/monster_manager.h"
#include "characters/vicinage_manager.h"
#include "engine/base/clock.h"
#include "foundation/lifetimes.h"
#include "presentation/effects/effect_manager.h"
#include "state/area_rules.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "world/area/area_manager.h"
#include "world/event_bulletin_board.h"
#include "world/people.h"
#include "world/surroundings.h"
#include "world/target.h"

namespace morva {
namespace {

struct Rings {
  Ref<TargetRing> target, person;
};
PerScene<Rings> theRings;

constexpr float kAbove = 1.5f;

/// Where the chosen one is; none when it has left. Strangers leave with the picture. Who is of the
/// party stays chosen: a heal for them is no less wanted.
std::optional<Vector3> placeOfTarget() {
  const auto placeOf = [](const auto& who) {
    return who ? std::optional(who->m_position) : std::nullopt;
  };
  const bool isPlayer = target().id == customer().loginAvatarUuid;
  switch (target().type) {
    case Target::MONSTER:
      return placeOf(chosenMonster());
    case Target::VICINAGE:
    case Target::FAMILIAR: {
      const auto who = neighbourOf(target().id);
      // A target of these kinds may carry the player's own id; then the place comes from the
      // player and not from the neighbours.
      if (isPlayer) return placeOf(people().player);
      const bool isKnown = who && (who->GetVisible() || people().isPartyMember(who->uuid));
      return isKnown ? placeOf(who) : std::nullopt;
    }
    case Target::SELF:
      return placeOf(people().player);
    case Target::EVENT_BOARD:
      return placeOf(findAny<EventBulletinBoard>());
    default:
      return target().position;
  }
}

Ref<TargetRing> made(Ref<TargetRing>& kept) {
  const auto effects = EffectManager::Instance();
  // Without an effect manager the reference stays empty, and a later call tries again.
  if (kept || !effects) return kept;
  auto& ring = ModelFactory::Instantiate<TargetRing>(&effects->effectTree());
  ring.initialize();
  return kept = ring;
}

}  // namespace

Ref<TargetRing> targetRing() { return made(theRings->target); }
Ref<TargetRing> personRing() { return made(theRings->person); }

void TargetRing::initialize() {
  constexpr Color kColor{1, 128 / 255.f, 0, 224 / 255.f};
  ObjectD4D::initialize();
  loadZip("effect.zip", "eff_target.d4d", object().parent());
  SetRenderType(RenderType::TARGET_RING);
  SetRenderQueue(GetRenderQueue(RenderType::EFFECT));  // else bushes behind it would cover it
  if (m3GModel) {
    m3GModel->SetFogged(false);
    m3GModel->OverrideBlend(Blend::ALPHA_ADD);
    m3GModel->OverrideMeshAmbientColor(Color{1, 1, 1, 1});
    m3GModel->OverrideMeshEmissiveColor(Color{0, 0, 0, 1});
  }
  SetBaseColor(kColor);
  // The flag starts as true so that this call gets past the early return in setVisible() and
  // really switches the object off.
  setVisible(false);
}

void TargetRing::setVisible(bool visible) {
  if (visible == _isShown) return;
  _isShown = visible;
  object().setActive(visible);
}

/// As large as a monster, and slower around large ones.
void TargetRing::fit(int32 size) {
  constexpr int32 BIG_SIZE_MONSTER_LINE = 3;
  // Without this feature each monster counts as size 1, which also keeps the ring at full speed.
  // With it, sizes from 3 up turn at half speed.
  if (!featureConfig().isUseTargetRingSize) size = 1;
  m_scale = {float(size), 1, float(size)};
  _speed = size >= BIG_SIZE_MONSTER_LINE ? .5f : 1;
}

void TargetRing::follow() {
  if (target().type != Target::NON) {
    const auto place = placeOfTarget();
    if (!place) target().unset();
    if (place) target().position = m_position = *place + Vector3{0, kAbove, 0};
  }
  // Asked only now, since the target may just have been unset above.
  const auto monster = chosenMonster();
  // The dead monster stays chosen, but the ring goes, and so does the panel of TargetView, which
  // reads the same flag.
  if (monster && !monster->isAlive) target().isShown = false;
  setVisible(target().isShown && target().type != Target::NON);
  // A hidden ring is not animated; its motion goes on from the same time when it shows again.
  if (!_isShown) return;
  fit(monster ? monster->size : 1);
  UpdatePositionRotation();
}

void TargetRing::UpdatePositionRotation() {
  constexpr float kTimes = 500;  // a second
  // A frame of 0.02 seconds adds 10 at full speed and 5 around large monsters.
  _time += clock().frameSeconds() * _speed * kTimes;
  setTotal(int32(_time));
  push();
}

void TargetRing::setNPC(Vector3 place) {
  constexpr float kFloor = 10;
  constexpr Vector3 kCell{.5f, 0, .5f};
  // A zero vector stands for nobody and hides the ring. A height difference of 9 still counts as
  // the same floor, 10 doesn't.
  setVisible(place != Vector3{} && std::abs(place.y - surroundings().player().y) < kFloor);
  fit(1);
  const auto area = AreaManager::Instance();
  const bool isAdjusted = area && areaRules().adjustsMapDrawPosition(area->getAreaID());
  // In areas with this rule the ring moves back by half a unit on x and z, so 12.5 becomes 12.
  // Without an area manager the place is used as given.
  m_position = isAdjusted ? place - kCell : place;
}

}  // namespace morva
