/*
 * Answers invitations by a table: the invitation's type picks the row, the player's answer the
 * column. Accepting a party, friend, guild or room gives a Joining that the caller can follow. All
 * other answers are sent at once, if at all, and give nothing back.
 */
#include "net/requests/party_invitation.h"

#include "foundation/localized_text.h"
#include "net/packets/account.h"
#include "net/packets/friend.h"
#include "net/packets/guild.h"
#include "net/packets/party.h"
#include "net/requests/friend.h"
#include "net/requests/group.h"
#include "net/requests/guild.h"
#include "net/requests/party.h"
#include "net/requests/trade.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/group.h"
#include "state/trade.h"

namespace morva {
namespace {

using Send = std::optional<Joining> (*)(const InviteData& invitation);

/// Its handler tells a no.
template <auto join>
Joining joinWhom(const InviteData& invitation, const char* name) {
  // `join` is the request itself, fixed at compile time, so party and guild share this body.
  return join(invitation.invitePlayerUUID, {}).tellsIfLate(logIfDone, getRString(name));
}
/// Without a leader there is no party to answer.
std::optional<Joining> joinParty(const InviteData& invitation) {
  if (invitation.invitePlayerUUID == 0) return std::nullopt;
  return joinWhom<PartyJoin>(invitation, "party"_text);
}
std::optional<Joining> joinFriend(const InviteData& invitation) {
  return FriendJoin(invitation.invitePlayerUUID, {}).showsItself();  // whoever comes is named
}
std::optional<Joining> joinGuild(const InviteData& invitation) {
  return joinWhom<GuildJoin>(invitation, "guild"_text);
}

template <PacketIdToClient id, class Record>
std::optional<Joining> answerWith(const InviteData& invitation) {
  send(id, Record{invitation.invitePlayerUUID});
  return std::nullopt;
}
template <PacketIdToClient id>
std::optional<Joining> answerParty(const InviteData& invitation) {
  // As with joining, nothing is sent when there is no leader.
  if (invitation.invitePlayerUUID != 0) answerWith<id, PartyLeaderPacket>(invitation);
  return std::nullopt;
}
/// It says nothing to anybody else who wants to trade by now.
template <auto send>
std::optional<Joining> answerTrade(const InviteData& invitation) {
  // The requests for a trade take no player, so they would reach whoever is the partner now. If
  // A's invitation is answered once the target is B, nothing is sent.
  if (customer().part<Trade>().targetuuid == invitation.invitePlayerUUID) send();
  return std::nullopt;
}
/// It may be full by now.
void tellOfRoom(const ResultPacket& answer, const std::string& title) {
  // A yes passes in silence. Only a full room has its own message; any other refusal names the
  // room by its title.
  if (answer.result == ChatRoom::ERR_SUCCESS) return;
  const bool isFull = answer.result == ChatRoom::ERR_FULL;
  customer().part<ChatLog>().add(ChatLog::ERROR, isFull
                                                     ? getRString("group_err_full"_text)
                                                     : getRString("group_not_join3"_text, title));
}
std::optional<Joining> joinRoom(const InviteData& invitation) {
  return JoinGroup(invitation.inviteGroupUUID, "").tells(tellOfRoom, invitation.inviteGroupName);
}
std::optional<Joining> refuseRoom(const InviteData& invitation) {
  // The refusal names the inviter as well as the room.
  SendGroupNotJoin(invitation.inviteGroupUUID, invitation.invitePlayerUUID);
  return std::nullopt;
}

/// A kind that is answered in another way adds its row.
constexpr struct Kind {
  InviteData::eInvite type;
  // Must keep the order of InviteAnswer, whose value is the index: Refuse is 1, so a party's
  // refusal finds PI_PartyNotJoin. Trade and room have no "later" of their own and repeat the
  // refusal there.
  Send answers[3];  // by InviteAnswer
} kKinds[] = {
    {InviteData::INVITE_PARTY,
     {joinParty, answerParty<PI_PartyNotJoin>, answerParty<PI_PartyLaterJoin>}},
    {InviteData::INVITE_FRIEND,
     {joinFriend, answerWith<PI_FriendNotJoin, PlayerUuidPacket>,
      answerWith<PI_FriendLaterJoin, PlayerUuidPacket>}},
    {InviteData::INVITE_GUILD,
     {joinGuild, answerWith<PI_GuildNotJoin, AvatarUuidPacket>,
      answerWith<PI_GuildLaterJoin, AvatarUuidPacket>}},
    {InviteData::INVITE_TRADE,
     {answerTrade<SendTradeAccept>, answerTrade<SendTradeCancel>, answerTrade<SendTradeCancel>}},
    {InviteData::INVITE_GROUPCHAT, {joinRoom, refuseRoom, refuseRoom}},
};

}  // namespace

std::optional<Joining> answerInvitation(const InviteData& invitation, InviteAnswer answer) {
  const auto kind = std::ranges::find(kKinds, invitation.type, &Kind::type);
  // A type without a row gets no answer at all.
  if (kind == std::end(kKinds)) return std::nullopt;
  return kind->answers[int(answer)](invitation);
}

void InviteAllCancel(int32 player) {
  auto& queue = invitationQueue();
  // Player 0 means everybody. The result can be dropped, since the refusal in each row gives
  // nullopt.
  for (const auto& invitation : player ? queue.clearInviteDataByUUID(player) : queue.takeAll())
    answerInvitation(invitation, InviteAnswer::Refuse);
}

}  // namespace morva
