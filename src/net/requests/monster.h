// The monsters that the player fights.
#pragma once
#include "net/packets/monster.h"

namespace morva {

/// Strikes it. Skill 1 is a plain blow.
void SendMonsterToAttack(int32 uuid, int32 skill);
/// One that the server spoke of, and the client doesn't know.
void MonsterPos(int32 uuid);
void GetMonsterAbnormalTime(int32 uuid);

/// So many circles of an attack on the ground have hit the player.
void SendMonsterExtendRangeAttackHit(int32 pattern, int32 monster, int32 attack, int32 circles);
/// Takes the treasure that lies there.
void SendMonsterTreasureGet();

}  // namespace morva
