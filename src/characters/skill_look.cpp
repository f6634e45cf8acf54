/*
 * Describes how blows and casts look and sound, without starting anything itself. weaponShow looks
 * up times and sounds by kind of weapon; castEffect and effectOnSelf build requests out of a
 * skill's data for the caller to use.
 */
#include "characters/skill_look.h"

#include "presentation/effects/effect.h"
#include "presentation/effects/skill_effect.h"
#include "skills/rules/casting.h"

namespace morva {
namespace {

// Indexed by MTRA, so the rows must keep the order of that enum. The third row reads: flash at 540
// ms, sound 10 at 500 ms, hit sound 11 at 700 ms.
constexpr WeaponShow kWeapons[COUNT] = {
    {},
    {},
    {540, 10, 500, 11, 700},
    {660, 20, 100, 21, 800},
    {270, 30, 200, 31, 400},
    {100, 70, 100, 71, 200},
    {480, 80, 300, 81, 600},
    {},
};

}  // namespace

// The index isn't checked: the weapon must be below COUNT.
const WeaponShow& weaponShow(MTRA weapon) { return kWeapons[weapon]; }

EffectRequest castEffect(const Skill& skill, int32 level, Object3D& who) {
  constexpr int32 kOrigin = 7075, kOath = 7314, kFollowing = 7343, kMostElements = 4;
  const int32 id = skill.m_skillID;
  // For kOrigin the level picks the effect, and levels above 4 look like 4: an effect id of 100
  // gives 300 at level 3 and 400 at level 6.
  return {.id = id == kOrigin ? skill.m_effectID * std::min(level, kMostElements)
                              : SkillManager::GetCastEffectID(id, skill.m_effectID),
          .from = who,
          .to = who,
          .place = id == kFollowing ? EFFECT_FOLLOWS : EFFECT_AT_USER,
          .follow = who,
          .scale = id == kOath ? 1.5f : 1.f,
          .kind = EFFECT_TYPE_FLAG_CAST};
}

// Without a target the user fills every role, so who and uuid must belong to the same character.
SkillEffect effectOnSelf(const Skill& skill, Object3D& who, int32 uuid) {
  return {.skill = skill.m_skillID,
          .level = skill.m_skillLv,
          .id = skill.m_effectID,
          .place = skill.m_Type3,
          .turn = skill.m_effectType,
          .invoking = skill.m_Type1,
          .from = who,
          .to = who,
          .user = who,
          .target = uuid,
          .owner = uuid};
}

}  // namespace morva
