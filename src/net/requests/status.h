// How strong the player's character is.
#pragma once
#include "net/deed.h"
#include "net/packets/status.h"

namespace morva {

/// Has the server tell it anew.
inline void StatusList() { send(PI_StatusList); }
/// The new totals, as far as the player spends points on them.
inline Settling<ResultPacket> RequestStatusAllocation(StatusAllocationPacket totals,
                                                      CancelToken token) {
  return askAndSettle<ResultPacket>(totals, 30, std::move(token), kStoredAlready, StatusList);
}

}  // namespace morva
