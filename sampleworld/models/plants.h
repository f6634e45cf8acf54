// A planter, and what grows in it.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

Entries plants();

}  // namespace morva::sample
