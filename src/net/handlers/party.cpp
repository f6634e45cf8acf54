// Who joins the player's party, and who leaves it; and who becomes a friend.
#include "state/party.h"

#include "net/on.h"
#include "net/packets/friend.h"
#include "state/chat_log.h"
#include "state/customer.h"

namespace morva {
namespace {

Party& party() { return customer().part<Party>(); }
void changed() { customer().raise(CHANGE_FLAG::PARTY); }

/// A list without the player says that there is no party.
void RecievePartyList(const AvatarDataArrayPacket& list) {
  party().members = list.array;
  if (!party().find(customer().loginAvatarUuid)) party().members.clear();
  changed();
}
const auto partyList = on<RecievePartyList>(PI_PartyList);

void RecievePartyCreate(const AvatarDataPacket& leader) { party().add(leader); }
const auto partyCreate = on<RecievePartyCreate>(PI_PartyCreate);

void RecievePartyAddMember(const AvatarDataPacket& who) {
  const bool isNew = party().add(who);
  if (isNew && who.playeruuid != customer().loginAvatarUuid)
    customer().part<ChatLog>().add(ChatLog::INFO, who.name + GetIdiom(IDIOM_PARTY_JOINED));
  changed();
}
const auto partyAddMember = on<RecievePartyAddMember>(PI_PartyAddMember);

void RecievePartyEraseMember(const PlayerUuidPacket& who) {
  party().remove(who.playeruuid);
  changed();
}
const auto partyEraseMember = on<RecievePartyEraseMember>(PI_PartyEraseMember);

void RecievePartyCleanMember(const ZeroPacket&) {
  party().members.clear();
  changed();
}
const auto partyCleanMember = on<RecievePartyCleanMember>(PI_PartyCleanMember);

// ---- Friends

void RecieveFriendList(const AvatarDataArrayPacket& list) {
  customer().part<Friends>().members = list.array;
  customer().raise(CHANGE_FLAG::FRIEND);
}
const auto friendList = on<RecieveFriendList>(PI_FriendList);

void RecieveFriendAddMember(const AvatarDataPacket& who) {
  customer().part<Friends>().add(who);
  customer().part<ChatLog>().add(ChatLog::INFO, who.name + GetIdiom(IDIOM_FRIEND_ADDED));
  customer().raise(CHANGE_FLAG::FRIEND);
}
const auto friendAddMember = on<RecieveFriendAddMember>(PI_FriendAddMember);

}  // namespace
}  // namespace morva
