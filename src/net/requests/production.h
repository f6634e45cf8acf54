// What players make.
#pragma once
#include "net/packets/production.h"
#include "net/requests/bag.h"

namespace morva {

/// So many times, of materials by their uuids.
inline Settling<ProductionWithSlotStarPacketRes> RequestProduct(const ProductionPacket& wish,
                                                                CancelToken token) {
  return askAndSettle<ProductionWithSlotStarPacketRes>(PI_Production2, wish, 30, std::move(token),
                                                       kStoredAlready, SendItemList);
}

}  // namespace morva
