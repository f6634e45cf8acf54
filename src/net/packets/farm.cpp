/*
 * Generates the wire code for sowing and reaping.
 */
#include "net/packets/farm.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<CultivationDataPacket>;
// Holds a vector of the type above; each is also instantiated by itself, as the two have different
// ids.
template struct Wire<CultivationDataVector>;
template struct Wire<CultivationSeedsPacket>;
template struct Wire<CultivationHarvestDataPacket>;
template struct Wire<CultivationHarvestDataPacketVector>;
template struct Wire<HarvestListUpdatePacket>;
template struct Wire<CultivationPlantIndexPacket>;

}  // namespace morva
