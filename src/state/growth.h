// What the server adds to all players.
#pragma once
#include <map>

#include "engine/base/types.h"

namespace morva {

struct ServerBonus {
  std::map<int32, int32> values;  // by the number of what they raise

  void atLogin() { values.clear(); }
};

}  // namespace morva
