// Items by what a player types of their names.
#pragma once
#include <map>
#include <string>

#include "engine/base/types.h"

namespace morva {

struct NameMatch {
  bool isWhole = false;      // it is called just that, or sounds so
  bool hasAllWords = false;  // not only the first
};

/// Whatever has the first word in its name, in any of its spellings, or sounds like all of them, by
/// its id. A "・" stands for anything.
std::map<int32, NameMatch> SearchItemWords(const std::string& typed);

}  // namespace morva
