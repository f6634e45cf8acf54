// What players sell to each other.
#pragma once
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct Stalls {
  std::vector<int32> sealedItems;  // that can't be looked for

  void atLogin() { sealedItems.clear(); }
};

}  // namespace morva
