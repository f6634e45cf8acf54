#include "bridge/log_in.h"

#include "bridge/account/account_data.h"
#include "bridge/connect_target.h"
#include "foundation/screen_signals.h"
#include "net/client_socket.h"
#include "state/customer.h"
#include "state/servers.h"

namespace morva {

Task<bool> NativeConnection::LogInAsync(ServerAddress server, bool island, CancelToken token) {
  token.throwIfCancelled();
  WaitingMark waiting;
  auto& socket = clientSocket();
  socket.Disconnect();  // a link that is left over may lead to another world
  customer().sceneState = AREA_CHANGE::CHARACTER_LIST_WAIT;  // this one tells its own, unasked
  co_return co_await StartConnectServer(server, island) &&
      co_await socket.RequestServerEnvironmentAsync(token) &&
      co_await socket.RequestCustomerLoginAsync(accountData().GoogleID, accountData().QuilmarToken,
                                                token);
}

}  // namespace morva
