#include "net/requests/party_invitation.h"

#include "net/packets/account.h"
#include "net/packets/friend.h"
#include "net/packets/party.h"
#include "net/send.h"
#include "state/customer.h"
#include "state/party.h"

namespace morva {
namespace {

using Send = void (*)(int32 inviter);

template <PacketIdToClient id, class Record>
void answerWith(int32 inviter) {
  send(id, Record{inviter});
}
/// Without a leader there is no party to answer.
template <PacketIdToClient id>
void answerParty(int32 leader) {
  if (leader == 0) return;
  if (id == PI_PartyJoin) customer().part<Party>().isAsked = true;
  send(id, PartyLeaderPacket{leader});
}
void cancelTrade(int32) { send(PI_TradeCancel); }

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
    {InviteData::INVITE_TRADE, {cancelTrade, cancelTrade, cancelTrade}},
};

}  // namespace

void answerInvitation(const InviteData& invitation, InviteAnswer answer) {
  const auto kind = std::ranges::find(kKinds, invitation.type, &Kind::type);
  if (kind != std::end(kKinds)) kind->answers[int(answer)](invitation.invitePlayerUUID);
}

void InviteAllCancel() {
  for (const auto& invitation : invitationQueue().takeAll())
    answerInvitation(invitation, InviteAnswer::Refuse);
}

}  // namespace morva
