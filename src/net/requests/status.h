// How strong the player's character is, and that it gets up again.
#pragma once
#include "net/packets/status.h"
#include "net/send.h"

namespace morva {

/// Has the server tell it anew.
inline void StatusList() { send(PI_StatusList); }
/// Points that the player spends on each.
inline void SendStatusAllocation(const StatusAllocationPacket& points) { send(points); }
/// After the character's death.
inline void respawn() { send(PI_Respawn); }

}  // namespace morva
