// The operators limit what an account may do, or how long it may stay.
#include "state/account_ban.h"

#include "net/on.h"
#include "net/packets/account.h"
#include "state/customer.h"

namespace morva {
namespace {

void RecieveBanNotice(std::shared_ptr<BanNoticePacketRes> notice) {
  customer().part<Ban>().notice = std::move(notice);
  customer().raise(CHANGE_FLAG::BAN);
}
const auto banNotice = on<RecieveBanNotice>();

void RecieveLogoutTimer(std::shared_ptr<LogoutTimerPacketRes> timer) {
  customer().part<Ban>().logoutTimer = std::move(timer);
  customer().raise(CHANGE_FLAG::LOGOUTTIMER);
}
const auto logoutTimer = on<RecieveLogoutTimer>();

}  // namespace
}  // namespace morva
