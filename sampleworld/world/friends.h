// Who is friends with whom.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

void befriend(Person& who, Person& other);
bool areFriends(Person& who, const Person& other);

}  // namespace morva::sample
