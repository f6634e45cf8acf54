/*
 * Asks the server about party-only areas and waits for the answer. The two requests for area ids
 * wait for kPatience, the four of the menu for kForMenu.
 */
#include "net/requests/area_for_party.h"

namespace morva {
namespace {

constexpr Patience kForMenu{10};

}  // namespace

Task<std::shared_ptr<PartyOnlyReturnAreaIDPacket>> RequestReturnAreaIDAsync(CancelToken token) {
  // Without an answer the record is null.
  co_return (co_await ask<PartyOnlyReturnAreaIDPacket>(PI_RequestReturnAreaID, kPatience, token))
      .record;
}

Task<std::optional<int32>> RequestOriginalAreaIDAsync(CancelToken token) {
  auto area = co_await ask<PartyOnlyAreaIDPacket>(PI_RequestOriginalAreaID, kPatience, token);
  // Only silence gives none: whatever id the server names is passed on, 0 too.
  if (!area) co_return std::nullopt;
  co_return area->areaID;
}

Task<Reply<ResultPacket>> CreatePartyOnlyArea(int32 area, CancelToken token) {
  // ResultPacket answers many requests, so the id that this answer comes under is named as well.
  return ask<ResultPacket, PI_CreatePartyOnlyAreaRes>(PI_CreatePartyOnlyArea,
                                                      PartyOnlyAreaIDPacket{area}, kForMenu, token);
}

Task<Reply<PartyOnlyAreaInfomationPacket>> RequestPartyOnlyAreaInfo(CancelToken token) {
  return ask<PartyOnlyAreaInfomationPacket>(PI_RequestPartyOnlyAreaInfo, kForMenu, token);
}

Task<Reply<GetPartyOnlyAreaBonusJobPacket>> RequestPartyOnlyAreaBonusJob(CancelToken token) {
  return ask<GetPartyOnlyAreaBonusJobPacket>(PI_PartyOnlyAreaBonusJob, kForMenu, token);
}

Task<Reply<BonusJobRemainingTimePacket>> RequestBonusJobRemainingTime(CancelToken token) {
  return ask<BonusJobRemainingTimePacket>(PI_BonusJobRemainingTime, kForMenu, token);
}

}  // namespace morva
