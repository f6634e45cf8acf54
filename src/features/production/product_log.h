// What the player reads of a day's work.
#pragma once
#include <map>

#include "features/production/crafts.h"
#include "net/packets/production.h"

namespace morva {

/// With the materials as they were, and the levels of the crafts.
void tellProduct(const ProductionWithSlotStarPacketRes& answer,
                 const std::map<int32, ItemRef>& materials, const CraftLevels& levelsBefore);

}  // namespace morva
