// The creatures of the sample world.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

/// By their files' names: a round mushroom, a mouse of the grass, one that looks like
/// a stone, and a giant; and the people among them.
Entries monsterFiles();
/// Who lives in places without monsters.
Entries townspeopleFiles();
/// Pets by their species, and what familiars look like.
Entries petFiles();
/// What they hatch from.
Entries eggFiles();

}  // namespace morva::sample
