// Where pets live: two huts, and their insides.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

/// All that belongs to them, as it lies in the islands' third archive.
Entries petHouses();

}  // namespace morva::sample
