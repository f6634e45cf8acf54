/*
 * Shows the ban in a window whose text is chosen by its hours. Its button answers the server, ends
 * the dialog's state and takes the ban's invitations out of the queue; until then they stay there.
 */
#include "features/account_ban/ban_notice.h"

#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "net/packets/account.h"
#include "net/requests/account_ban.h"
#include "state/account_ban.h"
#include "state/customer.h"
#include "state/invitation.h"
#include "ui/windows/window_confirm.h"

namespace morva {
namespace {

struct Length {
  int16 hours;  // 0 is forever
  const char* text;
} constexpr kLengths[] = {
    {0, "ban_level4"_text},
    {1, "ban_level1"_text},
    {24, "ban_level2"_text},
    {72, "ban_level3"_text},
};

std::string message() {
  // Only an exact length has a text: 24 finds ban_level2, while 48 finds nothing and leaves the
  // message empty.
  auto length = std::ranges::find(kLengths, customer().part<Ban>().hours, &Length::hours);
  return length == std::end(kLengths) ? "" : replaced(getRString(length->text), "@", "\n");
}

void confirm() {
  BanAccept();
  customer().part<Ban>().dialog = Ban::STATE_END;
  invitationQueue().clearInviteDataByType(InviteData::INVITE_BAN);
}

}  // namespace

void ShowBanDialog() {
  // While this state is set, checkBanDialog leaves the dialog alone.
  customer().part<Ban>().dialog = Ban::STATE_SHOWING;
  CreateWindow<WindowConfirm>({.MessageText = message(), .ButtonText = "ok", .CallBack = confirm});
}

}  // namespace morva
