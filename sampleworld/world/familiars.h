// Familiars stay at their owner's side, unless the owner's client sends them somewhere.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// It comes if it isn't there.
void callWolf(Person& owner);

}  // namespace morva::sample
