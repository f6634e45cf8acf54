// The places of the sample world.
#pragma once
#include "sampleworld/models/archive.h"
#include "sampleworld/models/land.h"

namespace morva::sample {

/// A meadow with old walls above a bay, where one arrives and monsters live.
FieldFiles makeMeadow();
/// Houses at a harbour, further down the coast.
FieldFiles makeVillage();
/// Firs at dusk, a path, and a pond off the path.
FieldFiles makeWood();
/// Old walls, between which one loses one's way.
FieldFiles makeMaze();
/// A terrace at a lighthouse, with a table and a music box.
FieldFiles makeTerrace();

/// What lies behind the characters that a player chooses from. They stand around 0, 0, 0 and look
/// along z. The fourth and the fifth scene glow.
std::array<Bytes, 6> makeSelection();

/// By their names, the archives of all of it, and of the single things that stand there.
std::map<std::string, Entries> placeArchives();

}  // namespace morva::sample
