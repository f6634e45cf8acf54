// The small companions of the sample world.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

/// By their files' names: a bird, a cat, and a whale.
Entries mascotFiles();

}  // namespace morva::sample
