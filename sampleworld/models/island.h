// Islands, what can be placed on them, and the inside of a house.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

/// By their names.
std::map<std::string, Entries> islandArchives();

}  // namespace morva::sample
