// What a character has sown on its islands.
#pragma once
#include "net/packets/farm.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

/// Who comes to build there hears which planters are theirs, and what waits in the harvest box.
void tellFarm(Person& who);
/// Into the box at once, whatever grows.
void harvest(Person& who, const CultivationHarvestDataPacket& fruit);

}  // namespace morva::sample
