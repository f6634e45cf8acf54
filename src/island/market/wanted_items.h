// Which items a player means who looks for goods by their name.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct WantedItems {
  std::vector<int32> ids;
  const char* problem = nullptr;  // why there is nothing to ask for: a text's key
};
WantedItems wantedItems(const std::string& typed);

}  // namespace morva
