// The skills that the player has, and what became of those used.
#include "state/master/skill.h"

#include "net/on.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/message.h"
#include "state/skill.h"

namespace morva {
namespace {

using enum CHANGE_FLAG;
// Prepared, used, listed and suspended skills all lie in this one part.
auto& skillState() { return customer().part<SkillState>(); }

/// While the server holds levels back, some skills are lower, and some are not there.
SkillListPacket sealed(const SkillListPacket& skills) {
  SkillListPacket open;
  // Each skill is taken by value, since its level may be lowered below and the received list is
  // const.
  for (auto skill : skills.array) {
    // A highest level of 0 drops the skill. Otherwise it is a ceiling: with 5, a skill at level 7
    // is kept at 5, and one at level 3 stays at 3.
    const int32 highest = GetSealedSkillLv(skill.skillID);
    if (highest == 0) continue;
    // The levels are compared as int32 and narrowed afterwards. Narrowed first, a highest level of
    // 300 would turn into 44 and wrongly lower a skill at level 50.
    skill.skillLv = int8(std::min<int32>(skill.skillLv, highest));
    open.array.push_back(skill);
  }
  return open;
}

void tellSkillsChanged() {
  customer().raise(SKILL);
  customer().raise(STATUS);
}

void RecieveSkillList(const SkillListPacket& skills) {
  // Levels are capped when the list arrives, not when it is read, so a change of the seal shows
  // here only with the next list.
  skillState().userskill = sealed(skills);
  tellSkillsChanged();
}
const auto skillList = on<RecieveSkillList>(PI_SkillList);

void RecieveImpermenentSkillList(const SkillListPacket& skills) {
  skillState().impermanentskill = sealed(skills);
  tellSkillsChanged();
}
const auto impermanentSkillList = on<RecieveImpermenentSkillList>(PI_ImpermanentSkillList);

// Any result but 0 is a failure.
void RecieveSkillPreparation(const ResultPacket& answer) {
  skillState().state = answer.result ? SkillState::PREPARE_FAIL : SkillState::PREPARE_SUCCESS;
  if (answer.result) customer().part<ChatLog>().error(IDIOM_SKILL_EXE_FAIL);
}
const auto skillPreparation = on<RecieveSkillPreparation>(PI_SkillPreparation);

// The state is set for every answer, whatever the reason. After that only the three reasons named
// below raise something; the others end with the state alone, and none is written to the chat log.
void RecieveSkillUse(const SkillUsePacketRes& answer) {
  skillState().state = answer.result ? SkillState::USE_FAIL : SkillState::USE_SUCCESS;
  switch (answer.result) {
    case SkillUsePacketRes::SKILL_LENGTH:
    case SkillUsePacketRes::SKILL_NOUSE:
      customer().raise(RESET_SKILL_DELAY);
      break;
    case SkillUsePacketRes::SKILL_RUNAWAY:
      customer().raise(SKILL_CHANGE_FLAG::CADARERECIO);
      break;
    default:
      break;
  }
}
const auto skillUse = on<RecieveSkillUse>();

/// Somebody's; it is shown in its turn among all that happens.
void RecieveSkillExercise(SkillExercisePacketRes use) {
  customer().part<ServerMessageManager>().PushBack(PI_SkillExercise, std::move(use));
}
const auto skillExercise = on<RecieveSkillExercise>();

/// Nobody asks who is casting what.
void RecieveSkillCast(const SkillUsePacket&) {}
const auto skillCast = on<RecieveSkillCast>(PI_SkillCast);

// The new list takes the place of the old one, so an empty one leaves no skill suspended.
void RecieveSuspensionPassiveSkill(SuspensionPassiveSkillVector skills) {
  skillState().suspended = std::move(skills);
}
const auto suspendedSkills = on<RecieveSuspensionPassiveSkill>();

}  // namespace
}  // namespace morva
