// Who sees whom, and what everybody is seen to do.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// The character has come into an area: it is told who is there, and what lies there.
void meetNeighbours(Person& who);
/// Once, for all who are near.
void showEmotion(Person& who, int16 emotion);
/// It goes, and those who stay are told.
void leaveNeighbours(Person& who);

}  // namespace morva::sample
