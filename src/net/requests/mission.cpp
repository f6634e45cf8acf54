#include "net/requests/mission.h"

#include "net/ask.h"
#include "net/packets/mission.h"

namespace morva {

Task<bool> sendCustomerMissionList(CancelToken token) {
  co_return bool(
      co_await ask<CustomerMissionListPacketResVec>(PI_CustomerMissionList, kPatience, token));
}

}  // namespace morva
