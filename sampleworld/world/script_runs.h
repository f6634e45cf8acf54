// What the world does by its scripts.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// Events are timed until the character goes elsewhere.
void endStopwatch(Person& who);

/// Has the player's map mark anew who has something to say.
void renewMarks(Person& who);

}  // namespace morva::sample
