// The creatures of the sample world.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

/// By their files' names: a round mushroom, a mouse of the grass, one that looks like
/// a stone, and a giant.
Entries monsterFiles();
/// Who leads back from a place without monsters.
Entries guideFiles();
/// Pets by their species, and what familiars look like.
Entries petFiles();
/// What they hatch from.
Entries eggFiles();

}  // namespace morva::sample
