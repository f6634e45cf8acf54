#include "net/requests/island.h"

#include "net/ask.h"
#include "net/packets/island.h"
#include "state/customer.h"
#include "state/island.h"

namespace morva {

Task<bool> SendIslandLogin(int32 owner, int16 mode, std::string password, CancelToken token) {
  constexpr double kToEnter = 30;
  token.throwIfCancelled();
  auto& island = customer().part<IslandState>();
  island.wasEntered = true;
  const IslandLoginPacket wish{.owneruuid = owner, .mode = mode, .password = password};
  const auto answer = co_await ask<IslandLoginPacketRes>(wish, kToEnter, token);
  if (!answer) co_return false;
  if (answer->result == 2)
    clientSocket().ConnectStatus = eConnection::ServerStop;
  else
    customer().part<IslandState>().loginError = answer->result;
  co_return answer->result == 0;
}

}  // namespace morva
