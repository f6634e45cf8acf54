// What the player does with planters, and with what they bore.
//
// The answers don't tell what they are about. So each `done` hears the server's yes however late it
// comes, and whether or not the asker has waited.
#pragma once
#include <functional>

#include "net/deed.h"
#include "net/packets/farm.h"

namespace morva {

using Done = std::function<void()>;

/// What grows on this island.
Task<bool> RequestPlants(CancelToken token = {});

// Planters go by their uuids as things
/// Without a seed the answer is a refusal.
Settling<CultivationDataPacket> SendSeeds(CultivationSeedsPacket wish, Done done,
                                          CancelToken token);
Settling<ResultPacket> SendWatering(int32 planter, Done done, CancelToken token);
Settling<ResultPacket> SendDestruction(int32 planter, Done done, CancelToken token);
/// What it bore, which is in the box by then. An empty harvest is a refusal.
Settling<CultivationHarvestDataPacketVector> SendHarvest(int32 planter, Done done,
                                                         CancelToken token);
/// Takes a stack out of the box, into the bag or away.
Settling<ResultPacket> SendHarvestTaken(HarvestListUpdatePacket wish, Done done, CancelToken token);

}  // namespace morva
