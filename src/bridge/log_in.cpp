#include "bridge/log_in.h"

#include "bridge/account/account_data.h"
#include "bridge/account/auth_morva_lumo.h"
#include "bridge/connect_target.h"
#include "foundation/screen_signals.h"
#include "net/client_socket.h"
#include "net/requests/login.h"
#include "state/avatar.h"
#include "state/customer.h"

namespace morva::NativeConnection {
namespace {

Task<bool> logInOnce(LogIn way, CancelToken token) {
  clientSocket().Disconnect();  // a link that is left over may lead to another world
  customer().part<AccountAvatars>().catalog = nullptr;  // this one tells its own, unasked
  const bool isLinked = co_await StartConnectServer(way.server, way.island);
  if (isLinked && token.cancelled()) clientSocket().Disconnect();  // nobody wants it any more
  token.throwIfCancelled();
  if (!isLinked) co_return false;
  way.reached(LogInStep::Linked);
  if (!co_await RequestServerEnvironmentAsync(token)) co_return false;
  way.reached(LogInStep::Environment);
  if (!co_await RequestCustomerLoginAsync(accountData().GoogleID, accountData().QuilmarToken,
                                          token))
    co_return false;
  way.reached(LogInStep::Account);
  co_return true;
}

}  // namespace

Task<bool> LogInAsync(LogIn way, CancelToken token) {
  token.throwIfCancelled();
  WaitingMark waiting;
  if (co_await logInOnce(way, token)) co_return true;
  if (GetLoginState() != eConnection::AuthenticateFail) co_return false;
  // The token may have run out in a long session.
  co_return co_await AuthMorvaLumo::replaceToken(token) && co_await logInOnce(way, token);
}

}  // namespace morva::NativeConnection
