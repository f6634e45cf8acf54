// Who is friends with whom.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

void befriend(Person& who, Person& other);

}  // namespace morva::sample
