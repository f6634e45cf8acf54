// The words that players of the sample world may not say.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

/// ngword.zip
Entries wordArchive();

}  // namespace morva::sample
