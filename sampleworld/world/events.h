#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// Among them is the day's page, which opens at once.
void tellEvents(Person& who);

/// Whether that event goes on in the world.
bool isHeld(int32 event);

}  // namespace morva::sample
