#include "net/requests/house.h"

#include "net/ask.h"
#include "net/packets/house.h"
#include "net/packets/island.h"

namespace morva {

Task<bool> RequestIsPickupHouseAsync(int32 uuid, CancelToken token) {
  auto answer = co_await ask<ResultPacket>(IsPutAwayHousePacket{uuid}, kOrLinkEnds, token);
  co_return answer && answer->result == 1;  // here 1 is yes
}

constexpr double kToAnswer = 10;

Task<bool> SendHouseAdd(int32 house, int32 island, int32 place, CancelToken token) {
  const auto answer = co_await ask<ResultPacket>(HouseAddPacket{house, int16(island), int16(place)},
                                                 kToAnswer, token);
  co_return answer && answer->result == 0;
}

Task<bool> SendHouseIn(int32 house, int32 place, CancelToken token) {
  co_return bool(
      co_await ask<IslandArangeDataPacket>(IslandHouseInPacket{place, house}, kToAnswer, token));
}

Task<bool> SendHouseOut(int32 house, CancelToken token) {
  co_return bool(
      co_await ask<IslandArangeDataPacket>(IslandHouseOutPacket{house}, kToAnswer, token));
}

Task<bool> SendHouseLayout(HouseWriteArangePacket layout, CancelToken token) {
  co_return bool(co_await ask<ResultPacket>(layout, kToAnswer, token));
}

bool TellHouseLayout(const HouseWriteArangePacket& layout) {
  if (!send(layout)) return false;
  clientSocket().Tcp().flush();
  return true;
}

}  // namespace morva
