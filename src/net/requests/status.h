// How strong the player's character is.
#pragma once
#include "net/ask.h"
#include "net/packets/status.h"

namespace morva {

/// Has the server tell it anew.
inline void StatusList() { send(PI_StatusList); }
/// The new totals, as far as the player spends points on them.
inline Task<Reply<ResultPacket>> RequestStatusAllocation(StatusAllocationPacket totals,
                                                         CancelToken token) {
  return ask<ResultPacket>(totals, 30, std::move(token));
}

}  // namespace morva
