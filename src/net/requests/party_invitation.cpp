#include "net/requests/party_invitation.h"

#include "net/packets/account.h"
#include "net/packets/friend.h"
#include "net/packets/party.h"
#include "net/send.h"
#include "state/invitation.h"

namespace morva {

void InviteAllCancel() {
  auto& queue = invitationQueue();
  for (; const auto* invitation = queue.getInviteData(); queue.denyInvite()) {
    const int32 from = invitation->invitePlayerUUID;
    switch (invitation->type) {
      case InviteData::INVITE_PARTY:
        send(PI_PartyNotJoin, PartyLeaderPacket{from});
        break;
      case InviteData::INVITE_FRIEND:
        send(PI_FriendNotJoin, PlayerUuidPacket{from});
        break;
      case InviteData::INVITE_GUILD:
        send(PI_GuildNotJoin, AvatarUuidPacket{from});
        break;
      case InviteData::INVITE_TRADE:
        send(PI_TradeCancel);
        break;
      default:
        break;
    }
  }
}

}  // namespace morva
