// Tables of text that travel scrambled in the resource archives.
#pragma once
#include <string>
#include <vector>

namespace morva {

/// None when there is no such entry.
std::vector<std::string> scrambledLines(const std::string& zipName, const std::string& fileName);

}  // namespace morva
