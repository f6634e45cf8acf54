// What a skill costs, before the player asks the server to use it.
#pragma once
#include "engine/base/types.h"

namespace morva::SkillManager {

/// 0 is free. For a display (`isMenu`) as if the skill were used for the first time.
int32 getMPCost(int32 skillID, int32 skillLv, bool isMenu = false);
/// A cost with the player's rate and savings.
int32 setCostMP(int32 defMP);
/// Whether the player has the HP that some skills consume.
bool checkHPCost(int32 skillID);
/// Whether one more clone may be called. Else the player has read why not.
bool CheckCastBunshin();

}  // namespace morva::SkillManager
