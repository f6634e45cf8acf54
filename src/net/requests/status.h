// How strong the player's character is.
#pragma once
#include "net/packets/status.h"
#include "net/send.h"

namespace morva {

/// Has the server tell it anew.
inline void StatusList() { send(PI_StatusList); }
/// Points that the player spends on each.
inline void SendStatusAllocation(const StatusAllocationPacket& points) { send(points); }

}  // namespace morva
