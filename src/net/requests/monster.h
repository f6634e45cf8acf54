// The monsters that the player fights.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// Strikes it. Skill 1 is a plain blow.
void SendMonsterToAttack(int32 uuid, int32 skill);

}  // namespace morva
