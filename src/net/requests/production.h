// What players make.
#pragma once
#include "net/ask.h"
#include "net/packets/production.h"

namespace morva {

/// So many times, of materials by their uuids.
inline Task<Reply<ProductionWithSlotStarPacketRes>> RequestProduct(ProductionPacket wish,
                                                                   CancelToken token) {
  return ask<ProductionWithSlotStarPacketRes>(PI_Production2, std::move(wish), 30,
                                              std::move(token));
}

}  // namespace morva
