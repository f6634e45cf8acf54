// The marks that scripts, and the world itself, leave on a character.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

int16& flagOf(Person& who, int16 flag);
/// And tells its player.
void setFlag(Person& who, int16 flag, int16 value);

}  // namespace morva::sample
