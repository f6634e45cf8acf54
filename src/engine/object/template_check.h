// Builds every template of the assets, to find what is wrong with them.
#pragma once
#include <string>
#include <vector>

namespace morva {

/// File, line and reason of each fault.
std::vector<std::string> templateFaults();

}  // namespace morva
