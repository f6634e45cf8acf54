// Relic crystals of the sample world.
#pragma once
#include "net/packets/item.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

/// Tells what a sealed crystal held. False for what is none.
bool openCrystal(Person& who, const ItemPacket& item);

}  // namespace morva::sample
