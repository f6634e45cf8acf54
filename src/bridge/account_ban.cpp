/*
 * Stops reconnecting after a ban from login or a logout, and queues a ban for the player to see.
 */
#include "bridge/account_ban.h"

#include "bridge/connection.h"
#include "net/packets/account.h"
#include "state/account_ban.h"
#include "state/customer.h"
#include "state/invitation.h"

namespace morva::NativeConnection {

void setBanDataFromNative() {
  const auto& notice = customer().part<Ban>().notice;
  if (!notice) return;
  // bantype is a set of bits, so other bans may come along with this one.
  if (notice->bantype & BanNoticePacketRes::BAN_LOGIN) reconnection().isAllowed = false;
  if (isBanned()) invitationQueue().addInviteData({.type = InviteData::INVITE_BAN});
}

void setLogoutTimerFromNative() { reconnection().isAllowed = false; }

}  // namespace morva::NativeConnection
