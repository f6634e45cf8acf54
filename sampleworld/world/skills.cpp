// What a character has learned.
#include "net/packets/skill.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/monsters.h"
#include "sampleworld/world/residents.h"

namespace morva::sample {
namespace {

constexpr int16 kCallWolf = 7398;
constexpr uint8 kCost = 10;  // MP, of 255

void tellSkills(Person& who) {
  SkillListPacket skills;
  for (int16 id : {1, 2, int(kCallWolf)}) skills.array.push_back({.skillID = id, .skillLv = 1});
  who.send(PI_SkillList, skills);
}
const auto skillsGreeting = whenEntering<tellSkills>(40);

const auto skillList = answers<tellSkills>(PI_SkillList);

/// Skill 0 only says that somebody is coming for a monster.
void prepare(Person& who, const SkillUsePacket& wish) {
  auto* monster = wish.skillid == 0 ? findMonster(who.world(), wish.uuid) : nullptr;
  if (monster) claim(who, *monster);
  const bool suffices = wish.skillid == 0 || who.mp >= kCost;
  who.send(PI_SkillPreparation, ResultPacket{int8(suffices ? 0 : 1)});
}
const auto preparing = answers<prepare>(PI_SkillPreparation);

void use(Person& who, const SkillUsePacket& wish) {
  who.mp = uint8(std::max(who.mp - kCost, 0));
  who.send(SkillUsePacketRes{});
  constexpr int32 kDamage = 20;
  const bool isAtMonster = wish.targetkind == SkillUsePacket::TK_Monster;
  auto* monster = isAtMonster ? findMonster(who.world(), wish.uuid) : nullptr;
  if (monster) claim(who, *monster);
  who.world().tellArea(
      who.place.area,
      SkillExercisePacketRes{.skillid = wish.skillid,
                             .ownerkind = SkillUsePacket::TK_Player,
                             .owneruuid = who.uuid(),
                             .targetarray = {{.kind = wish.targetkind,
                                              .uuid = monster ? monster->uuid : wish.uuid,
                                              .value = kDamage}}});
  if (monster) wound(who, *monster, kDamage);
  if (wish.skillid == kCallWolf) wolfOf(who);
}
const auto using_ = answers<use>(PI_SkillUse);

}  // namespace

}  // namespace morva::sample
