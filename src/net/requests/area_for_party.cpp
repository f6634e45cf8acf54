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

void CreatePartyOnlyArea(int32 area) { send(PI_CreatePartyOnlyArea, PartyOnlyAreaIDPacket{area}); }
void RequestPartyOnlyAreaInfo() { send(PI_RequestPartyOnlyAreaInfo); }
void RequestPartyOnlyAreaBonusJob() { send(PI_PartyOnlyAreaBonusJob); }
void RequestBonusJobRemainingTime() { send(PI_BonusJobRemainingTime); }

}  // namespace morva
