// Areas that parties have to themselves.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// What the party's own area is a copy of, for who is inside, or may go there; 0 without one.
int32 originalOf(Person& who);
/// The party whose leader this is has one no longer.
void endPartyArea(Person& leader);
/// There, where the character comes back to in any case.
Place placeOutside(Person& who);

}  // namespace morva::sample
