// Relic crystals of the sample world.
#pragma once
#include "net/packets/item.h"
#include "sampleworld/world/person.h"
#include "skills/types.h"

namespace morva::sample {

/// Tells what a sealed crystal held. False for what is none.
bool openCrystal(Person& who, const ItemPacket& item);
/// What the crystals on the glass, and panels of their colours, add to a value.
int32 bonusOfGlass(Person& who, Bonus value);

}  // namespace morva::sample
