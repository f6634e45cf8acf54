// Who becomes a friend, who no longer is one, and which of them are there.
#include "net/packets/friend.h"

#include "net/on.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/friend_status.h"
#include "state/guild.h"
#include "state/invitation.h"
#include "state/party.h"

namespace morva {
namespace {

Friends& friends() { return customer().part<Friends>(); }
ChatLog& friendChat() { return customer().part<ChatLog>(); }
void friendsChanged() { customer().raise(CHANGE_FLAG::FRIEND); }

void RecieveFriendList(const AvatarDataArrayPacket& list) {
  // The whole list is merged first and one flag raised after it, not one for each friend.
  friends().merge(list.array);
  friendsChanged();
}
const auto friendList = on<RecieveFriendList>(PI_FriendList);

void RecieveFriendAddMember(const AvatarDataPacket& who) {
  friends().add(who);
  // Whoever has just been added is taken to be online in this world without waiting for a status
  // packet. A later one handled by RecieveOnlieStatus overwrites or erases the entry.
  customer().part<OnlinePeople>().worlds[who.playeruuid] = OnlineStatusPacketRes::ST_LOGIN;
  friendChat().add(ChatLog::INFO, who.name + GetIdiom(IDIOM_FRIEND_ADDED));
  friendsChanged();
}
const auto friendAddMember = on<RecieveFriendAddMember>(PI_FriendAddMember);

void RecieveFriendRemove(const ResultPacket& answer) {
  // This tells the outcome and no more: neither the list nor its flag is touched here.
  friendChat().error(answer.result == 0 ? IDIOM_FRIEND_DEL_ : IDIOM_FRIEND_DEL_FAIL);
}
const auto friendRemove = on<RecieveFriendRemove>(PI_FriendRemove);

// ---- Invitations

void RecieveFriendRequest(const PlayerUuidPacket& who) {
  invitationQueue().addInviteData(
      {.type = InviteData::INVITE_FRIEND, .invitePlayerUUID = who.playeruuid});
}
const auto friendRequest = on<RecieveFriendRequest>(PI_FriendRequest);

void RecieveFriendInvite(const ResultPacket& answer) {
  using enum FriendInvitePacketRes::eResult;
  switch (answer.result) {
    case ERR_SUCCESS:
    case ERR_BLACKLIST:  // who is blocked doesn't learn it
      return friendChat().add(ChatLog::INFO, IDIOM_FRIEND_INV);
    case ERR_FAILURE:
      return friendChat().error(IDIOM_FRIEND_INV_FAIL);
    case ERR_ALREADY:
      return friendChat().error(IDIOM_FRIEND_ALREADY);
    // A code not listed above passes without a word.
    default:
      return;
  }
}
const auto friendInvite = on<RecieveFriendInvite>(PI_FriendInvite);

void RecieveFriendJoin(const FriendInvitePacketRes& answer) {
  // Success needs no line from here, since RecieveFriendAddMember writes one when the friend is
  // added.
  if (answer.result.result == FriendInvitePacketRes::ERR_FAILURE)
    friendChat().error(IDIOM_FRIEND_ADD_FAIL);
}
const auto friendJoin = on<RecieveFriendJoin>(PI_FriendJoin);

void RecieveFriendAbstention(const PlayerUuidPacket&) { friendChat().error(IDIOM_FRIEND_DENY); }
const auto friendAbstention = on<RecieveFriendAbstention>(PI_FriendAbstention);

void RecieveFriendLaterJoin(const FriendInvitePacketRes& answer) {
  // On failure the two idioms go out as two lines, in this order.
  if (answer.result.result == 0) return;
  friendChat().error(IDIOM_INVITE_MAIL_FAIL_1);
  friendChat().error(IDIOM_INVITE_MAIL_FAIL_2);
}
const auto friendLaterJoin = on<RecieveFriendLaterJoin>(PI_FriendLaterJoin);

// ---- Who is there

/// Friends and members of the guild. Nobody else counts.
void RecieveOnlieStatus(const OnlineStatusPacketRes& who) {
  // Somebody can be both, so both lists are asked before anything is decided.
  const bool isFriend = friends().find(who.avatarUuid),
             isMember = customer().part<Guild>().find(who.avatarUuid);
  // Without this return, worlds would gain entries for people who are on neither list.
  if (!isFriend && !isMember) return;
  auto& online = customer().part<OnlinePeople>().worlds;
  using enum OnlineStatusPacketRes::eOnline;
  // Being absent from the map is what offline means, so a logout erases the entry instead of
  // storing ST_LOGOUT. ST_LOGIN_OTHERSERVER is kept as it is, and each remaining status is
  // flattened to ST_LOGIN, so this handler stores just those two values.
  if (who.status == ST_LOGOUT)
    online.erase(who.avatarUuid);
  else
    online[who.avatarUuid] = who.status == ST_LOGIN_OTHERSERVER ? who.status : int8(ST_LOGIN);
  if (isFriend) friendsChanged();
  if (isMember) customer().raise(CHANGE_FLAG::GUILD);
}
// The id plays no part in the handler. A friend who is also in the guild raises both flags,
// whichever of the three packets came.
const auto onlineStatus =
    on<RecieveOnlieStatus>(PI_OnlineStatus, PI_OnlineStatusForFriends, PI_OnlineStatusForGuild);

}  // namespace
}  // namespace morva
