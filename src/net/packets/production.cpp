/*
 * Instantiates Wire for the recipe request, the parts of its result and both answers.
 */
#include "net/packets/production.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<ProductionPacket>;
template struct Wire<ProductionDeliverable>;
template struct Wire<ProductionDeliverableArray>;
template struct Wire<ProductionLostItemPacket>;
template struct Wire<ProductionLostItemArray>;
template struct Wire<ProductionAddExpPacket>;
template struct Wire<ProductionAddExpArray>;
template struct Wire<ProductionPacketRes>;
template struct Wire<ProductionDeliverableWithSlotStar>;
template struct Wire<ProductionDeliverableWithSlotStarArray>;
// Holds a whole ProductionPacketRes, so a member added there becomes part of the 0x8002 answer as
// well.
template struct Wire<ProductionWithSlotStarPacketRes>;

}  // namespace morva
