#include "net/requests/party_invitation.h"

#include "foundation/localized_text.h"
#include "net/packets/account.h"
#include "net/packets/friend.h"
#include "net/packets/guild.h"
#include "net/packets/party.h"
#include "net/requests/group.h"
#include "net/requests/trade.h"
#include "net/send.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/group.h"
#include "state/party.h"
#include "state/trade.h"

namespace morva {
namespace {

using Send = void (*)(const InviteData& invitation);

template <PacketIdToClient id, class Record>
void answerWith(const InviteData& invitation) {
  send(id, Record{invitation.invitePlayerUUID});
}
/// Without a leader there is no party to answer.
template <PacketIdToClient id>
void answerParty(const InviteData& invitation) {
  if (invitation.invitePlayerUUID == 0) return;
  if (id == PI_PartyJoin) customer().part<Party>().isAsked = true;
  send(id, PartyLeaderPacket{invitation.invitePlayerUUID});
}
/// It says nothing to anybody else who wants to trade by now.
template <auto send>
void answerTrade(const InviteData& invitation) {
  if (customer().part<Trade>().targetuuid == invitation.invitePlayerUUID) send();
}
/// It may be full by now.
void tellOfRoom(const ResultPacket& answer, const std::string& title) {
  if (answer.result == ChatRoom::ERR_SUCCESS) return;
  const bool isFull = answer.result == ChatRoom::ERR_FULL;
  customer().part<ChatLog>().add(ChatLog::ERROR, isFull
                                                     ? getRString("group_err_full"_text)
                                                     : getRString("group_not_join3"_text, title));
}
void joinRoom(const InviteData& invitation) {
  JoinGroup(invitation.inviteGroupUUID, "").tells(tellOfRoom, invitation.inviteGroupName);
}
void refuseRoom(const InviteData& invitation) {
  SendGroupNotJoin(invitation.inviteGroupUUID, invitation.invitePlayerUUID);
}

/// A kind that is answered in another way adds its row.
constexpr struct Kind {
  InviteData::eInvite type;
  Send answers[3];  // by InviteAnswer
} kKinds[] = {
    {InviteData::INVITE_PARTY,
     {answerParty<PI_PartyJoin>, answerParty<PI_PartyNotJoin>, answerParty<PI_PartyLaterJoin>}},
    {InviteData::INVITE_FRIEND,
     {answerWith<PI_FriendJoin, PlayerUuidPacket>, answerWith<PI_FriendNotJoin, PlayerUuidPacket>,
      answerWith<PI_FriendLaterJoin, PlayerUuidPacket>}},
    {InviteData::INVITE_GUILD,
     {answerWith<PI_GuildJoin, AvatarUuidPacket>, answerWith<PI_GuildNotJoin, AvatarUuidPacket>,
      answerWith<PI_GuildLaterJoin, AvatarUuidPacket>}},
    {InviteData::INVITE_TRADE,
     {answerTrade<SendTradeAccept>, answerTrade<SendTradeCancel>, answerTrade<SendTradeCancel>}},
    {InviteData::INVITE_GROUPCHAT, {joinRoom, refuseRoom, refuseRoom}},
};

}  // namespace

void answerInvitation(const InviteData& invitation, InviteAnswer answer) {
  const auto kind = std::ranges::find(kKinds, invitation.type, &Kind::type);
  if (kind != std::end(kKinds)) kind->answers[int(answer)](invitation);
}

void InviteAllCancel() {
  for (const auto& invitation : invitationQueue().takeAll())
    answerInvitation(invitation, InviteAnswer::Refuse);
}

}  // namespace morva
