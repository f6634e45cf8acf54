// What veterans gain by their fights beside experience.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// Of the status that they chose.
void trainStatus(Person& who);
/// In the god that they serve.
void deepenFaith(Person& who);
/// In the god that knows them best. It strengthens them as a character's levels do.
int32 faithLevel(Person& who);

}  // namespace morva::sample
