// What a character has learned.
#include "net/packets/skill.h"
#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

void tellSkills(Person& who) {
  SkillListPacket skills;
  for (int16 id : {1, 2}) skills.array.push_back({.skillID = id, .skillLv = 1});
  who.send(PI_SkillList, skills);
}
const auto greeting = whenEntering<tellSkills>(40);

void answerSkills(Person& who, const ZeroPacket&) { tellSkills(who); }
const auto asked = answers<answerSkills>(PI_SkillList);

}  // namespace

}  // namespace morva::sample
