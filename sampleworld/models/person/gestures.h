// How people sit, wave and dance.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

/// Two files of motions: what all can do, and what one has to learn, with fishing.
Bytes makeGestures();
Bytes makeRareGestures();

}  // namespace morva::sample
