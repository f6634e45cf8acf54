// Where characters are, and how the world moves them.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

constexpr int32 kVillage = 200, kMeadow = 260, kWood = 300;
constexpr Place kHarbour{kVillage, 80.5, 25}, kArrival{kMeadow, 50, 140};

/// Each tells the client to go there. The client asks for the area then, and the character is there
/// with the answer.
void warp(Person& who, Place to);
void forceInto(Person& who, Place to);
/// Without asking: a whole number of units.
void moveClient(Person& who, Place to);

}  // namespace morva::sample
