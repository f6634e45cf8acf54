#include "state/server_info.h"

#include "net/packets/server_info.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"

namespace morva {

bool IsRelease(ServerFlag feature) {
  const auto& heldBack = customer().part<ServerInfo>().heldBack;
  if (!heldBack || featureConfig().isUseServerFlagList != 1) return true;
  return !std::ranges::count(heldBack->array, feature, &ServerInfomationUnitPacket::eventID);
}

}  // namespace morva
