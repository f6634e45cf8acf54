// Characters fall, and come back to life.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// Of 255; at 0 the character falls.
void setHp(Person& who, uint8 hp);

/// In its own shape, and without ailments.
void fall(Person& who);

}  // namespace morva::sample
