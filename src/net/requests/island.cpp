#include "net/requests/island.h"

#include "engine/task/waits.h"
#include "net/ask.h"
#include "net/packets/island.h"
#include "state/customer.h"
#include "state/island.h"

namespace morva {
namespace {
IslandState& told() { return customer().part<IslandState>(); }
}  // namespace

Task<bool> SendIslandLogin(int32 owner, int16 mode, std::string password, CancelToken token) {
  constexpr double kToEnter = 30;
  token.throwIfCancelled();
  told().wasEntered = true;
  const IslandLoginPacket wish{.owneruuid = owner, .mode = mode, .password = password};
  const auto answer = co_await ask<IslandLoginPacketRes>(wish, kToEnter, token);
  if (answer && answer->result == 2) clientSocket().ConnectStatus = eConnection::ServerStop;
  co_return answer && answer->result == 0;
}

Task<bool> RequestIslandSettings(CancelToken token) {
  if (!told().settings)
    co_await ask<IslandCustomerStatusPacket>(PI_IslandReadCustomerStatus, kPatience, token);
  co_return bool(told().settings);
}

Task<bool> RequestIslandPaidItems(CancelToken token) {
  constexpr double kForAll = 60;
  told().paidItems.clear();
  told().hasPaidItems = false;
  if (!co_await ask<IslandBillingObjectPacketArray>(PI_GetIslandPremiumList, kForAll, token))
    co_return false;
  co_return co_await until([] { return told().hasPaidItems; }, kForAll, token);
}

Task<bool> RequestIslandPoints(CancelToken token) {
  constexpr double kToCount = 30;
  co_return bool(co_await ask<IslandPointPacketRes>(PI_IslandPoint, kToCount, token));
}

Task<bool> SendIslandLayout(IslandArangeDataPacket layout, CancelToken token) {
  constexpr double kToStore = 10;
  co_return bool(co_await ask<ResultPacket>(PI_IslandWriteArange, layout, kToStore, token));
}

bool TellIslandLayout(const IslandArangeDataPacket& layout) {
  if (!send(PI_IslandWriteArange, layout)) return false;
  clientSocket().Tcp().flush();
  return true;
}

}  // namespace morva
