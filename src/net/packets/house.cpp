/*
 * Explicitly instantiates Wire for entering, leaving and placing houses, and for the lists of
 * indexed objects on an island.
 */
#include "net/packets/house.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<IslandHouseInPacket>;
template struct Wire<IslandHouseOutPacket>;
template struct Wire<IsPutAwayHousePacket>;
template struct Wire<HouseAddPacket>;
// Nested in the pet house, fishbowl and planter entries, so a changed field here changes those
// too.
template struct Wire<ObjectIndexData>;
template struct Wire<PetHouseIndexData>;
template struct Wire<FishbowlIndexData>;
template struct Wire<PlanterIndexData>;
template struct Wire<HouseObjectIndexDataPacket>;
template struct Wire<PetHouseIndexDataPacket>;
template struct Wire<ObjectIndexDataPacketRes>;
template struct Wire<IslandShelterDataPacket>;
template struct Wire<IslandShelterDataPacketRes>;
template struct Wire<PetHouseIdentificationData>;

}  // namespace morva
