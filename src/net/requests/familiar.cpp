/*
 * Sends orders to familiars by their numbers, without waiting for answers.
 */
#include "net/requests/familiar.h"

#include "net/packets/familiar.h"
#include "net/send.h"

namespace morva {

void FamiliarMove(int32 x, int32 z, int32 familiar) {
  // Whole units go out in 1/256: 3 becomes 768.
  send(FamiliarMovePacket{x * 256, z * 256, familiar});
}
// Stopping is a move to -1, -1, which goes out as -256, -256.
void FamiliarStop(int32 familiar) { FamiliarMove(-1, -1, familiar); }
void FamiliarChangeTarget(int32 monster, int32 familiar) {
  send(FamiliarChangeTargetPacket{monster, familiar});
}
void FamiliarChangeSupportSkillTarget(int32 whom, int32 familiar) {
  send(FamiliarChangeSupportSkillTargetPacket{whom, familiar});
}
void FamiliarUseSkill(int32 skill, int32 familiar) {
  send(FamiliarUseSkillPacket{skill, familiar});
}
void FamiliarWait(int32 seconds, int32 familiar) { send(FamiliarWaitPacket{seconds, familiar}); }

}  // namespace morva
