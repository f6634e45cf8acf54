// Who wants to hear nothing of whom.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

bool isBlocked(Person& by, const Person& whom);

}  // namespace morva::sample
