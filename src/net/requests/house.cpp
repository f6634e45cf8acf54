#include "net/requests/house.h"

#include "net/ask.h"
#include "net/packets/house.h"

namespace morva {

Task<bool> RequestIsPickupHouseAsync(int32 uuid, CancelToken token) {
  auto answer = co_await ask<ResultPacket>(IsPutAwayHousePacket{uuid}, kOrLinkEnds, token);
  co_return answer && answer->result == 1;  // here 1 is yes
}

}  // namespace morva
