/*
 * Tells the server which skills are prepared and used, and asks for the skill list and for passive
 * skills to be switched. The sends that prepare or use a skill write the new state into SkillState
 * themselves, without waiting for the server.
 */
#include "net/requests/skill.h"

#include "net/packets/buff.h"
#include "net/packets/skill.h"
#include "state/customer.h"
#include "state/skill.h"

namespace morva {
namespace {

// Compares the low byte as unsigned: -1 becomes 255, so one comparison covers negative kinds as
// well as those above TK_None. For these TK_Player goes out instead.
int8 nameable(int32 kind) {
  return int8(uint8(kind) <= SkillUsePacket::TK_None ? kind : SkillUsePacket::TK_Player);
}

void send(Sent id, const SkillWish& wish, SkillState::SKILL state) {
  customer().part<SkillState>().state = state;
  morva::send(id, SkillUsePacket{.skillid = wish.skillID,
                                 .targetkind = nameable(wish.targetKind),
                                 .skillLv = wish.skillLv,
                                 .uuid = wish.targetUUID});
}

}  // namespace

void SendSkillPreparation(const SkillWish& wish) {
  send(PI_SkillPreparation, wish, SkillState::PREPARE);
}

void SendSkillUse(const SkillWish& wish) { send(PI_SkillUse, wish, SkillState::USE); }

void SendSkillUseWithData(const SkillWish& wish, int32 data) {
  // Sets the state by itself, as the helper above can't carry the extra value; a change to what
  // happens there belongs here too.
  customer().part<SkillState>().state = SkillState::USE;
  morva::send(SkillUseWithDataPacket{.skillid = wish.skillID,
                                     .targetkind = nameable(wish.targetKind),
                                     .skillLv = wish.skillLv,
                                     .uuid = wish.targetUUID,
                                     .value = data});
}

void SendSkillList() { morva::send(PI_SkillList); }
void SendGreatMagicPreparation() { morva::send(PI_GreatMagicPreparation); }

Settling<SuspensionPassiveSkillVector> RequestSuspensionPassiveSkill(int32 skillID,
                                                                     CancelToken token) {
  return askAndSettle<SuspensionPassiveSkillVector>(SuspensionPassiveSkillUnit{skillID}, kPatience,
                                                    std::move(token), kStoredAlready,
                                                    kToldWhenAskedAgain);
}

}  // namespace morva
