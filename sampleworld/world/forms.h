// Who has turned into something else.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// The character has its own shape again.
void leaveForm(Person& who);

}  // namespace morva::sample
