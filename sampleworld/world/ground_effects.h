// What skills leave on the ground for a while.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// Where the person stands. Everybody in the area is told, and told again at its end.
void layGroundEffect(Person& who, int16 skill, int32 seconds);
/// Who comes into an area is told what lies there.
void tellGroundEffects(Person& who);

}  // namespace morva::sample
