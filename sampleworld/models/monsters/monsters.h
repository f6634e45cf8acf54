// The creatures of the sample world.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

/// By their files' names: a round mushroom, a mouse of the grass, one that looks like
/// a stone, a giant, and a ram; and the people among them.
Entries monsterFiles();
/// Who lives in places without monsters.
Entries townspeopleFiles();
/// Pets by their species, and what familiars look like.
Entries petFiles();
/// What they hatch from.
Entries eggFiles();

}  // namespace morva::sample
