// What flashes, glows and whirls in the sample world.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

/// effect_N.d4d for all ids that the game's rules and the master data name.
Entries effectFiles();

}  // namespace morva::sample
