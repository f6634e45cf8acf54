// The money that a character keeps apart from its purse, and the tickets that it becomes.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

// Into the purse or the box, or out of it. False when there is too little, or no room.
bool payFromPurse(Person& who, int64 amount);
bool payBox(Person& who, int64 amount);

}  // namespace morva::sample
