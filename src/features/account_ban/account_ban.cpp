/*
 * Carries the ban notice and the logout timer from the customer's state to where they take effect:
 * the reconnection, the queue of invitations and the message log. The dialog's state is shared
 * with the ban notice window. checkBanDialog moves it by one step a call, from NONE to CHECKED to
 * END, until forgetBan sets it back.
 */
#include "features/account_ban/account_ban.h"

#include "bridge/connection.h"
#include "foundation/localized_text.h"
#include "net/packets/account.h"
#include "state/account_ban.h"
#include "state/customer.h"
#include "state/invitation.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"
#include "world/surroundings.h"

namespace morva::NativeConnection {

void setBanDataFromNative() {
  auto& ban = customer().part<Ban>();
  const auto& notice = ban.notice;
  if (!notice) return;
  ban.type = notice->bantype, ban.hours = notice->banhour;
  // bantype is a set of bits; without BAN_LOGIN the reconnection stays as it was.
  if (notice->bantype & BanNoticePacketRes::BAN_LOGIN) reconnection().isAllowed = false;
  if (isBanned()) invitationQueue().addInviteData({.type = InviteData::INVITE_BAN});
}

void checkBanDialog() {
  auto& state = customer().part<Ban>().dialog;
  const auto area = AreaManager::Instance();
  // Without an area manager this is false, so CHECKED stays until there is one.
  const bool isQuiet = area && !area->isBattleField() && !surroundings().isScriptRunning();
  // STATE_SHOWING fits neither branch, so a window that is open isn't ended from here.
  if (state == Ban::STATE_NONE)
    state = Ban::STATE_CHECKED;
  else if (state == Ban::STATE_CHECKED && isQuiet)
    state = Ban::STATE_END;
}

void forgetBan() {
  auto& ban = customer().part<Ban>();
  ban.type = ban.hours = 0;
  ban.dialog = Ban::STATE_NONE;
}

void setLogoutTimerFromNative() {
  // Comes before the timer is looked at, so it holds even when there is none to tell of.
  reconnection().isAllowed = false;
  const auto& timer = customer().part<Ban>().logoutTimer;
  if (!timer) return;
  textLog().SetLog(MSG_ERROR, std::to_string(timer->minute) + getRString("native_logout_line_one"));
  textLog().say(MSG_ERROR, "native_logout_line_two");
}

}  // namespace morva::NativeConnection
