/*
 * Turns a blow of the player's that has hit into damage numbers and, where a skill came with it,
 * into that skill's line and effect. Damage goes out as one number or two: showFirstHalf shows the
 * first and returns what is left, and showOwnHit always ends with a number for that rest. A skill
 * other than the blow or the shell break goes through showSkill, which builds a Use on the spot.
 */
#include "skills/presentation/own_hits.h"

#include "foundation/localized_text.h"
#include "skills/player_side.h"
#include "skills/presentation/use.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "state/master/item.h"
#include "world/people.h"

namespace morva {
namespace {

/// Both hands strike, or a skill strikes before the blow: the damage shows as two numbers.
int32 showFirstHalf(const OwnHit& hit, Vector3 at, int32 delay) {
  // The odd point goes to the second number: 7 shows as 3, then 4. A damage of 1 halves to 0, so
  // the first reads MISS and the whole 1 is left over.
  const int32 half = hit.damage / 2;
  if (half == 0)
    stage().number({.at = at, .word = "MISS", .range = DRAWRANGE_Player});
  else
    stage().damage({.at = at,
                    .number = half,
                    .delay = delay,
                    .range = DRAWRANGE_Player,
                    .isCritical = hit.marks.isCritical,
                    .isCleanHit = hit.marks.isCleanHit});
  return hit.damage - half;
}

void showSkill(const OwnHit& hit, const Ref<Object3D>& monster) {
  constexpr int32 kDoubleAttack = 7007;
  auto skill = Skill::byID(hit.skill);
  const auto& player = people().player;
  // Without the skill or the player just the skill's showing is dropped; the caller still shows
  // the damage.
  if (!skill || !player) return;
  SkillExercise exercise{.skillid = int16(hit.skill), .owneruuid = customer().loginAvatarUuid};
  Use use(exercise, *skill, player);
  use.tell(hit.skill == kDoubleAttack ? getRString("double_attack"_text)
                                      : LogExclamation(skill->m_skillName()));
  use.showEffect(player, monster, hit.uuid, {.delay = 0.f});
  use.play(0);
}

}  // namespace

void showOwnHit(const OwnHit& hit, const Ref<Object3D>& monster) {
  constexpr int32 kBlow = 0, kDoubleAttack = 7007, kShellBreak = 7056, kCounter = 7266;
  constexpr int32 kSecondHand = -600, kSecondBlow = 200;  // milliseconds
  // The monster is read at once, so the caller must pass one that exists.
  const Vector3 at = monster->m_position;
  int32 rest = hit.damage;
  if (hit.skill == kBlow || hit.skill == kShellBreak) {
    if (caster().weaponType == ItemDB::TYPE_CLAW) rest = showFirstHalf(hit, at, kSecondHand);
  } else {
    if (hit.skill == kDoubleAttack || hit.skill == kCounter)
      rest = showFirstHalf(hit, at, kSecondBlow);
    showSkill(hit, monster);
  }
  if (hit.skill == kBlow) playerSide().flashWeapon(hit.uuid), playerSide().soundHit();
  stage().damage({.at = at,
                  .number = rest,
                  .range = DRAWRANGE_Player,
                  .isCritical = hit.marks.isCritical,
                  .isCleanHit = hit.marks.isCleanHit});
}

}  // namespace morva
