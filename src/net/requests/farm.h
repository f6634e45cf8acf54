// What the player does with planters, and with what they bore.
//
// The answers don't tell what they are about. So each `done` hears the server's yes however late it
// comes, and whether or not the asker has waited.
#pragma once
#include <functional>
#include <vector>

#include "engine/task/task.h"
#include "net/packets/farm.h"

namespace morva {

using Done = std::function<void()>;

/// What grows on this island.
Task<bool> RequestPlants(CancelToken token = {});

// Each gives false when the server refuses or stays silent. Planters go by their uuids as things.
Task<bool> SendSeeds(CultivationSeedsPacket wish, CancelToken token);
Task<bool> SendWatering(int32 planter, Done done, CancelToken token);
Task<bool> SendDestruction(int32 planter, Done done, CancelToken token);
/// What it bore, which is in the box by then. None when it was refused.
Task<std::vector<CultivationHarvestDataPacket>> SendHarvest(int32 planter, Done done,
                                                            CancelToken token);
/// Takes a stack out of the box, into the bag or away.
Task<bool> SendHarvestTaken(HarvestListUpdatePacket wish, Done done, CancelToken token);

}  // namespace morva
