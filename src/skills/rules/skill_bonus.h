// What passive skills and buffs add to the player, by the client's own reckoning.
#pragma once
#include "skills/types.h"

namespace morva {

/// Adds what a passive skill or a buff of that level gives to bStatus().
void useSkill(const Skill& skill);
/// What lies in the field, and strengthens whoever finds it.
void skill_TreasureBuff(int32 buff);
void skill_cadarerecio(int32 level, int32 percent);
void skill_swordtempest(int32 level, int32 value);

}  // namespace morva
