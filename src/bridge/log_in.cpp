#include "bridge/log_in.h"

#include "bridge/account/account_data.h"
#include "bridge/connect_target.h"
#include "foundation/screen_signals.h"
#include "net/client_socket.h"
#include "net/requests/login.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/servers.h"

namespace morva {

Task<bool> NativeConnection::LogInAsync(ServerAddress server, bool island, CancelToken token) {
  token.throwIfCancelled();
  WaitingMark waiting;
  auto& socket = clientSocket();
  socket.Disconnect();  // a link that is left over may lead to another world
  customer().part<AccountAvatars>().catalog = nullptr;  // this one tells its own, unasked
  const bool linked = co_await StartConnectServer(server, island);
  if (linked && token.cancelled()) socket.Disconnect();  // nobody wants it any more
  token.throwIfCancelled();
  if (!linked) co_return false;
  co_return co_await RequestServerEnvironmentAsync(token) &&
      co_await RequestCustomerLoginAsync(accountData().GoogleID, accountData().QuilmarToken, token);
}

}  // namespace morva
