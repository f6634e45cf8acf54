// What the world does by its scripts.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// Has the player's map mark anew who has something to say.
void renewMarks(Person& who);

}  // namespace morva::sample
