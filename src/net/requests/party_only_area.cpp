/*
 * Asks for the return area and hands on only the record of the reply.
 */
#include "net/requests/party_only_area.h"

#include "net/ask.h"
#include "net/packets/area.h"

namespace morva {

Task<std::shared_ptr<PartyOnlyReturnAreaIDPacket>> RequestReturnAreaIDAsync(CancelToken token) {
  co_return (co_await ask<PartyOnlyReturnAreaIDPacket>(PI_RequestReturnAreaID, kPatience, token))
      .record;
}

}  // namespace morva
