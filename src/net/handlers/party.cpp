// Who joins the player's party, who leaves it, and who asks the player in.
#include "state/party.h"

#include "foundation/localized_text.h"
#include "net/on.h"
#include "net/packets/friend.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/invitation.h"

namespace morva {
namespace {

Party& party() { return customer().part<Party>(); }
ChatLog& partyChat() { return customer().part<ChatLog>(); }
void partyChanged() { customer().raise(CHANGE_FLAG::PARTY); }

// ---- Its members

/// A list without the player says that there is no party.
void RecievePartyList(const AvatarDataArrayPacket& list) {
  // The list is merged first, because the search for the player must see the result. If it names
  // two others but not the player, they are merged and then cleared again, which leaves no party.
  // An empty list ends the same way unless merging leaves the player in.
  party().merge(list.array);
  party().isAsked = party().isMissed = false;
  if (!party().find(customer().loginAvatarUuid)) party().members.clear();
  partyChanged();
}
const auto partyList = on<RecievePartyList>(PI_PartyList);

// Only adds the leader: no chat line is written and no flag is raised here.
void RecievePartyCreate(const AvatarDataPacket& leader) { party().add(leader); }
const auto partyCreate = on<RecievePartyCreate>(PI_PartyCreate);

void RecievePartyAddMember(const AvatarDataPacket& who) {
  party().isAsked = false;
  // add() has to stand first. If the uuid were compared first, the player's own entry would never
  // be added; as it is, the comparison only keeps the player from reading of their own joining.
  if (party().add(who) && who.playeruuid != customer().loginAvatarUuid)
    partyChat().add(ChatLog::INFO, who.name + GetIdiom(IDIOM_PARTY_JOINED));
  partyChanged();
}
const auto partyAddMember = on<RecievePartyAddMember>(PI_PartyAddMember);

void RecievePartyEraseMember(const PlayerUuidPacket& who) {
  party().remove(who.playeruuid);
  partyChanged();
}
const auto partyEraseMember = on<RecievePartyEraseMember>(PI_PartyEraseMember);

void RecievePartyCleanMember(const ZeroPacket&) {
  // The chat line is left out while isAsked is set. The members are cleared in either case.
  if (!party().isAsked) partyChat().error(IDIOM_PARTY_DISED);
  party().members.clear();
  partyChanged();
}
const auto partyCleanMember = on<RecievePartyCleanMember>(PI_PartyCleanMember);

// ---- What the player has asked for

void RecievePartyRemove(const ResultPacket& answer) {
  // A failed attempt to leave keeps the members, but both outcomes end the request by clearing
  // isAsked.
  partyChat().error(answer.result == 0 ? IDIOM_PARTY_LEV : IDIOM_PARTY_LEV_FAIL);
  if (answer.result == 0) party().members.clear();
  party().isAsked = false;
  partyChanged();
}
const auto partyRemove = on<RecievePartyRemove>(PI_PartyRemove);

// Doesn't remove anyone itself; RecievePartyEraseMember is what takes a single member out.
void RecievePartyKick(const ResultPacket& answer) {
  if (answer.result != 0) partyChat().error(IDIOM_PARTY_KIC_FAIL);
  partyChanged();
}
const auto partyKick = on<RecievePartyKick>(PI_PartyKick);

// Tells only how the request went. The members stay until another packet, such as
// PI_PartyCleanMember, empties the party.
void RecievePartyDissolution(const ResultPacket& answer) {
  partyChat().error(answer.result == 0 ? IDIOM_PARTY_DIS : IDIOM_PARTY_DIS_FAIL);
  party().isAsked = false;
}
const auto partyDissolution = on<RecievePartyDissolution>(PI_PartyDissolution);

// ---- Invitations

void RecievePartyRequest(const PartyLeaderPacket& who) {
  // The invitation is only put in the queue, with the leader's uuid; the party doesn't change and
  // nothing is sent here.
  invitationQueue().addInviteData(
      {.type = InviteData::INVITE_PARTY, .invitePlayerUUID = who.partyleader});
}
const auto partyRequest = on<RecievePartyRequest>(PI_PartyRequest);

/// Nobody reads that they are blocked.
constexpr std::pair<int, const char*> kRefusals[] = {
    {PartyError::PARTY_JOIN, "party_invite_taken"_text},
    {PartyError::NOT_LEADER, "party_invite_not_leader"_text},
    {PartyError::PARTY_NOT_FOUND, "party_invite_gone"_text},
    {PartyError::PARTY_FULL, "party_invite_full"_text}};

// A failure writes the general line first, and then a reason if the table has one. PARTY_FULL
// gives two lines, while a result missing from the table gives only the general one. Every answer
// clears isAsked.
void RecievePartyInvite(const ResultPacket& answer) {
  answer.result == 0 ? partyChat().add(ChatLog::INFO, IDIOM_PARTY_INV)
                     : partyChat().error(IDIOM_PARTY_INV_FAIL);
  for (const auto& [result, reason] : kRefusals)
    if (answer.result == result) partyChat().add(ChatLog::ERROR, getRString(reason));
  party().isAsked = false;
}
const auto partyInvite = on<RecievePartyInvite>(PI_PartyInvite);

void RecievePartyAbstention(const PlayerUuidPacket&) { partyChat().error(IDIOM_PARTY_DENY); }
const auto partyAbstention = on<RecievePartyAbstention>(PI_PartyAbstention);

void RecievePartyJoin(const ResultPacket& answer) {
  // Success leaves isAsked set; it is cleared when RecievePartyList or RecievePartyAddMember
  // brings the members.
  if (answer.result == 0) return;
  party().isAsked = false;
  // Being blocked ends the request like other failures, but writes nothing.
  if (answer.result != PartyError::BLACKLIST) partyChat().error(IDIOM_PARTY_ADD_FAIL);
}
const auto partyJoin = on<RecievePartyJoin>(PI_PartyJoin);

void RecievePartyLaterJoin(const ResultPacket& answer) {
  // Success is silent. A failure is told in two chat lines, which belong together in this order.
  if (answer.result == 0) return;
  partyChat().error(IDIOM_INVITE_MAIL_FAIL_1);
  partyChat().error(IDIOM_INVITE_MAIL_FAIL_2);
}
const auto partyLaterJoin = on<RecievePartyLaterJoin>(PI_PartyLaterJoin);

}  // namespace
}  // namespace morva
