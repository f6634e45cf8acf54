// Tables of text in the resource archives whose lines are enciphered one by one.
#pragma once
#include <string>
#include <vector>

namespace morva {

/// Without blanks, comments and empty lines. None when there is no such entry.
std::vector<std::string> encipheredRows(const std::string& zipName, const std::string& fileName);

}  // namespace morva
