#include "net/requests/area_for_party.h"

#include "net/ask.h"
#include "net/packets/area.h"

namespace morva {

Task<std::shared_ptr<PartyOnlyReturnAreaIDPacket>> RequestReturnAreaIDAsync(CancelToken token) {
  co_return (co_await ask<PartyOnlyReturnAreaIDPacket>(PI_RequestReturnAreaID, kPatience, token))
      .record;
}

}  // namespace morva
