// Stands where the village and the meadow meet, and tells what goes on.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

/// Its archive's entries.
Entries noticeBoard();

}  // namespace morva::sample
