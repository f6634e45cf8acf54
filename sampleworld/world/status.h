// How strong and how well a character is.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// What is left of its strength.
void tellHpMp(Person& who);
/// In points, as its player was told last.
struct Health {
  int32 most = 100;
};

}  // namespace morva::sample
