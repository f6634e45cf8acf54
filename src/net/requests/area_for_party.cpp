#include "net/requests/area_for_party.h"

#include "net/ask.h"
#include "net/packets/area.h"

namespace morva {

Task<std::shared_ptr<PartyOnlyReturnAreaIDPacket>> RequestReturnAreaIDAsync(CancelToken token) {
  co_return (co_await ask<PartyOnlyReturnAreaIDPacket>(PI_RequestReturnAreaID, kPatience, token))
      .record;
}

Task<std::optional<int32>> RequestOriginalAreaIDAsync(CancelToken token) {
  auto area = co_await ask<PartyOnlyAreaIDPacket>(PI_RequestOriginalAreaID, kPatience, token);
  if (!area) co_return std::nullopt;
  co_return area->areaID;
}

}  // namespace morva
