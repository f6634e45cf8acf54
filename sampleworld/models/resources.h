// All archives of the sample world, as its web server offers them.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

std::map<std::string, Entries> resourceArchives();
/// Into a folder, for looks at them without any server.
void writeResources(const std::filesystem::path& folder, const std::string& password);

}  // namespace morva::sample
