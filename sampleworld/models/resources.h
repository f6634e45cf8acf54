// The archives that hold models, and the words that nobody may say.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

std::map<std::string, Entries> resourceArchives();

}  // namespace morva::sample
