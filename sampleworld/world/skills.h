// What becomes of a skill's use.
#pragma once
#include "net/packets/skill.h"

namespace morva::sample {

/// Somebody who uses a skill, or whom it is for.
struct Actor {
  int8 kind = SkillUsePacket::TK_Player;
  int32 uuid = 0;
  double x = 0, z = 0;
  int32 master = 0;  // of a familiar
};

bool isForMonsters(int16 skill);
/// What the server tells of it: each skill has entries of its own, in the order in which clients
/// read them.
SkillExercisePacketRes reportOf(int16 skill, const Actor& user, const Actor& target);

}  // namespace morva::sample
