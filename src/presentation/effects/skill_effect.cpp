#include "presentation/effects/skill_effect.h"

#include "engine/object/existing.h"
#include "presentation/effects/effect_manager.h"
#include "world/people.h"

namespace morva {
namespace {

constexpr int32 kAsData = -1;

/// What single skills do otherwise than the master data says.
const struct SkillRow {
  int32 skill;
  int32 place = kAsData, turn = kAsData;
  bool isReversed = false;   // from the target back to the user
  bool hidesTarget = false;  // without an effect it makes the target half transparent
  int32 strongest = 0;       // up to this level, each has an effect of its own
} kSkillRows[] = {
    {7012, kAsData, kAsData, true},
    {7021, kAsData, EFFECT_TO_TARGET},
    {7023, EFFECT_AT_USER},
    {7025, kAsData, kAsData, false, true},
    {7036, kAsData, kAsData, false, true},
    {7041, EFFECT_AT_USER},
    {7054, EFFECT_AT_USER},
    {7056, kAsData, EFFECT_BILLBOARD},
    {7058, kAsData, kAsData, true},
    {7070, kAsData, kAsData, false, true},
    {7072, EFFECT_AT_USER},
    {7073, EFFECT_AT_TARGET},
    {7075, kAsData, kAsData, false, false, 4},
    {7081, EFFECT_AT_TARGET},
    {7084, kAsData, kAsData, false, true},
    {7087, EFFECT_AT_TARGET, EFFECT_BILLBOARD},
    {7103, kAsData, EFFECT_AS_PLAYER_ONCE},
    {7133, kAsData, kAsData, false, true},
    {7265, EFFECT_AT_TARGET},
    {7457, kAsData, kAsData, false, true},
    {7505, EFFECT_FOLLOWS},
    {7506, EFFECT_AT_TARGET, EFFECT_BILLBOARD},
};

constexpr int32 kQuickStrike = 7013;
/// Weapons that take longer to strike with it.
constexpr bool isSlowWeapon(int32 type) { return type == 131 || type == 19; }
/// Ways to invoke a skill in which the target gives something to the user.
constexpr bool comesFromTarget(int32 invoking) { return invoking == 5 || invoking == 9; }

}  // namespace

void AddSkillEffect(const SkillEffect& effect) {
  auto manager = existing<EffectManager>();
  if (!manager) return;
  auto found = std::ranges::find(kSkillRows, effect.skill, &SkillRow::skill);
  const SkillRow row = found == std::end(kSkillRows) ? SkillRow{effect.skill} : *found;
  if (!effect.id) {
    if (row.hidesTarget) manager->addTransparencyEffect(effect.target, effect.delay);
    return;
  }
  EffectRequest request{
      .id = row.strongest ? effect.id * std::min(effect.level, row.strongest) : effect.id,
      .from = effect.from,
      .to = effect.to,
      .place = row.place == kAsData ? effect.place : row.place,
      .turn = row.turn == kAsData ? effect.turn : row.turn,
      .delay = effect.waits ? effect.delay : 0,
      .life = effect.life,
      .scale = effect.scale.value_or(1),
      .rotation = effect.rotation,
      .owner = std::max(effect.owner, 0),
      .skill = effect.skill,
  };
  if (row.isReversed || comesFromTarget(effect.invoking)) std::swap(request.from, request.to);
  if (request.place == EFFECT_FOLLOWS) request.follow = effect.user;
  if (request.place == EFFECT_FOLLOWS && !effect.user) request.place = EFFECT_AT_USER;
  if (effect.skill == kQuickStrike) {
    request.speed = 3;
    if (isSlowWeapon(people().playerWeaponType())) request.delay += 500;
  }
  manager->AddEffect(request);
}

}  // namespace morva
