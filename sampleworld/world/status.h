// How strong and how well a character is.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// In points, as the client reckons them, too, for who has no job.
int32 maxHp(const Person& who);
int32 maxMp(const Person& who);
/// What is left of its strength.
void tellHpMp(Person& who);
/// In points, as its player was told last.
struct Health {
  int32 most = 100;
};

}  // namespace morva::sample
