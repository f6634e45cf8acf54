/*
 * Tells the server of the player's fight with monsters. Nothing here waits for an answer.
 */
#include "net/requests/monster.h"

#include "net/packets/abnormal.h"
#include "net/packets/monster.h"
#include "net/send.h"

namespace morva {

void SendMonsterToAttack(int32 uuid, int32 skill) { send(MonsterToAttackPacket{uuid, skill}); }
void MonsterPos(int32 uuid) { send(MonsterPosPacket{uuid}); }
void GetMonsterAbnormalTime(int32 uuid) {
  send(PI_GetMonsterAbnormalTime, GetAbnormalTimePacket{uuid});
}

void SendMonsterExtendRangeAttackHit(int32 pattern, int32 monster, int32 attack, int32 circles) {
  // The arguments change order on the way: `pattern` becomes the attack's id and `attack` the
  // number within it. That number must fit eight bits, the circles sixteen.
  send(MonsterExtendRangeAttackHitPlayerNoticePacket{
      .exntedAttackID = pattern,
      .monsterUuid = monster,
      .hitType = MonsterExtendRangeAttackHitPlayerNoticePacket::HIT_PLAYER,
      .hitNum = int16(circles),
      .atkNo = int8(attack)});
}

void SendMonsterTreasureGet() { send(PI_MonsterTreasureGet, ZeroPacket()); }

}  // namespace morva
