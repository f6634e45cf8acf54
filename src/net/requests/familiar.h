// What the player's familiars are told to do. They are known by their numbers, from 0.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// In whole units.
void FamiliarMove(int32 x, int32 z, int32 familiar);
void FamiliarStop(int32 familiar);
/// 0 is no monster.
void FamiliarChangeTarget(int32 monster, int32 familiar);
/// -1 is the player.
void FamiliarChangeSupportSkillTarget(int32 whom, int32 familiar);
/// Its first skill is 1.
void FamiliarUseSkill(int32 skill, int32 familiar);
void FamiliarWait(int32 seconds, int32 familiar);

}  // namespace morva
