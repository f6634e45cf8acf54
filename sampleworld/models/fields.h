// The places of the sample world.
#pragma once
#include "sampleworld/models/archive.h"
#include "sampleworld/models/land.h"

namespace morva::sample {

/// Houses around a well, a mill on its hill, and a pond.
FieldFiles makeVillage();
/// Open grass between woods, with old walls: here live the monsters.
FieldFiles makeMeadow();

/// What lies behind the characters that a player chooses from. They stand around 0, 0, 0 and look
/// along z. The fourth and the fifth scene glow.
std::array<Bytes, 6> makeSelection();

/// By their names, the archives of all of it, and of the single things that stand there.
std::map<std::string, Entries> placeArchives();

}  // namespace morva::sample
