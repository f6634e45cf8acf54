// The people who live in the sample world: a dozen in the village, a dozen in the meadow. Each
// walks up and down, sits down or waves.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// Everybody does what is due now.
void moveResidents(GameServer& world);
/// Whether somebody is in the game. Whoever lives here always is, but for one.
bool plays(const Person& who);
/// The same as `reader` learns it: in their world, in another, or not.
int8 presenceOf(const Person& who, const Person& reader);
/// So many more in the village.
void addCrowd(GameServer& world, int count);
/// False while an order hides them.
bool isSeen(Person& who);

}  // namespace morva::sample
