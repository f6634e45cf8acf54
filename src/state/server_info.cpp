/*
 * Answers whether an event runs or a feature is open by looking its number up in the lists of the
 * customer's ServerInfo.
 */
#include "state/server_info.h"

#include "net/packets/server_info.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"

namespace morva {

namespace {

bool names(const ServerInfomationArrayPacket& list, int32 number) {
  return std::ranges::count(list.array, number, &ServerInfomationUnitPacket::eventID);
}

}  // namespace

bool CheckIsServerEventIsHeld(int32 event) {
  const auto& events = customer().part<ServerInfo>().events;
  return events && names(*events, event);
}

bool IsRelease(ServerFlag feature) {
  const auto& heldBack = customer().part<ServerInfo>().heldBack;
  // Without a list, or with isUseServerFlagList other than 1, nothing is held back.
  if (!heldBack || featureConfig().isUseServerFlagList != 1) return true;
  return !names(*heldBack, feature);
}

}  // namespace morva
