#include "net/requests/monster.h"

#include "net/packets/monster.h"
#include "net/send.h"

namespace morva {

void SendMonsterToAttack(int32 uuid, int32 skill) { send(MonsterToAttackPacket{uuid, skill}); }

}  // namespace morva
