/*
 * Instantiates Wire for the skill records.
 */
#include "net/packets/skill.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<SkillUnit>;
// Serves two packet ids, so the record bears none itself.
template struct Wire<SkillListPacket>;
template struct Wire<SkillUsePacket>;
template struct Wire<SkillUseWithDataPacket>;
template struct Wire<SkillUsePacketRes>;
template struct Wire<SkillTargetUnit>;
template struct Wire<SkillExercisePacketRes>;

}  // namespace morva
