// How weapons and casts look and sound, whoever uses them.
#pragma once
#include "characters/motions.h"
#include "skills/types.h"

namespace morva {

class Object3D;
struct EffectRequest;
struct SkillEffect;

/// Times are milliseconds from the blow's begin; sounds are those of the weapon and of its hit.
struct WeaponShow {
  int32 flash = 0, sound = 0, soundDelay = 0, hit = 0, hitDelay = 0;
};
const WeaponShow& weaponShow(MTRA weapon);

/// What shows that somebody casts.
EffectRequest castEffect(const Skill& skill, int32 level, Object3D& who);
/// What shows a skill that somebody uses without a target.
SkillEffect effectOnSelf(const Skill& skill, Object3D& who, int32 uuid);

}  // namespace morva
