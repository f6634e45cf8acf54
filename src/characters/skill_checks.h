// What the player is told before a skill is asked for that can only fail. The server has the last
// word.
#pragma once
#include "engine/base/types.h"

namespace morva {

class Player;

/// Before anything is sent, also when the target is still out of reach. False, and the player has
/// read why, when the skill can't be used now.
bool CheckIsSkillUseableAndDisplayMessage(const Player& player, int32 skill, int32 level);

/// Of skills on monsters, once one is chosen.
bool mayAimAtMonster(const Player& player, int32 skill, int32 level);

/// Once the target is in reach.
bool isSkillAvailable(const Player& player, int32 skill, int32 level, int32 squaredDistance);

/// What the player reads of a skill that can't be paid for.
void tellRefusal(const Player& player, int32 skill, bool isInReach);

}  // namespace morva
