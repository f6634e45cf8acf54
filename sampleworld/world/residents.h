// The people who live in the sample world: a dozen in the village, a dozen in the meadow. Each
// walks up and down, sits down or waves, and some can't always be seen, so that clients have to
// cope. That goes by how long a player has been in the area, and begins anew each minute:
//   from second 5 on     the first of them falls silent for 10 s, the second for 13 s
//   at second 30         the third leaves, and is back at second 45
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
/// For a player who has been there for so many seconds. Who isn't one of them always is.
bool isSeen(Person& who, double stay);
/// Whether it left between those two moments.
bool leaves(Person& who, double before, double now);

}  // namespace morva::sample
