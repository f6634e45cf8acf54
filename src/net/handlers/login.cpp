// What the servers say on the way into the world.
#include "net/packets/login.h"

#include "engine/base/log.h"
#include "net/client_socket.h"
#include "state/avatar.h"
#include "state/customer.h"

namespace morva {
namespace {

void RecieveServerNotice(const ServerNoticePacketRes& notice) {
  clientSocket().noticeMessage = notice.mes;
}
const auto serverNotice = on<RecieveServerNotice>();

/// The chosen character becomes the player's own.
eConnection enter() {
  // Entering needs the account's character list to be there already. Without it, or if
  // loginAvatarUuid isn't in it, the login ends as LoginFail even though the server has said
  // LOGIN_OK.
  const auto& catalog = customer().part<AccountAvatars>().catalog;
  if (!catalog) return eConnection::LoginFail;
  auto chosen = std::ranges::find(catalog->array, customer().loginAvatarUuid, &PersonaFigure::uuid);
  if (chosen == catalog->array.end()) return eConnection::LoginFail;
  // The figure is a copy, so changing it leaves the catalog's entry alone. It is in place before
  // the caller sets the status to Login.
  customer().part<MorvaAvatar>().figure = std::make_shared<PersonaFigure>(*chosen);
  return eConnection::Login;
}

void RecieveLoginRequest(const LoginRequestPacketRes& answer) {
  logInfo("{}", Wire<LoginRequestPacketRes>::print(answer));
  auto& status = clientSocket().ConnectStatus;
  switch (answer.result.result) {
    case LoginRequestPacketRes::LOGIN_OK:
      status = enter();
      break;
    case LoginRequestPacketRes::LOGIN_NG:
      status = eConnection::LoginFail;
      break;
    case LoginRequestPacketRes::DOUBLELOGIN:
      status = eConnection::LogionDouble;
      break;
    default:
      // A result that none of the cases names still changes the status, so the login doesn't keep
      // the one it had before the answer.
      status = eConnection::LoginUnknown;
  }
}
const auto loginRequest = on<RecieveLoginRequest>();

/// Nothing to do: any frame ends the silence.
void RecievePing(const ZeroPacket&) {}
const auto ping = on<RecievePing>(PI_Ping);

}  // namespace
}  // namespace morva
