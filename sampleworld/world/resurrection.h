// Characters fall, and come back to life.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// Of a character: `mira.part<ResurrectionTickets>().left`.
struct ResurrectionTickets {
  int32 left = 3;
  std::map<int32, int32> uses;  // by area
};

/// Of 255; at 0 the character falls.
void setHp(Person& who, uint8 hp);

}  // namespace morva::sample
