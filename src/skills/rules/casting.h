// How long a skill takes, how it looks meanwhile, and how long the player waits afterwards.
#pragma once
#include "skills/types.h"

namespace morva::SkillManager {

/// Milliseconds. `speed` is the player's useSspd. Of great magic under multi-cast it also tells the
/// server and prepares the delay.
int32 getCastTime(const Skill& skill, int32 speed);
/// Milliseconds, counted from the use. Some skills also keep the player from using items.
int32 getDelayTime(const Skill& skill, int32 speed);
/// In 100 ms: `delay` with the player's bonus, which counts by the `share`th, and at least `under`.
int32 CalcSkillDelay2(int32 delay, int32 add, int32 under, int32 share);

/// The number in the avatar's table of motions.
int32 getSkillMotion(int32 skillID);
/// Whether an effect shows during the cast, and which.
bool checkCastEffectUse(int32 skillID);
int32 GetCastEffectID(int32 skillID, int32 effectID);

bool CheckGreatMagic(int32 skillID);
bool CheckMaltiCast();

}  // namespace morva::SkillManager
