// The island, as far as the HUD asks and acts. It says here how; where there is none, nothing
// stands there.
#pragma once
#include <functional>

#include "engine/base/global.h"
#include "engine/base/types.h"

namespace morva {

struct IslandSide {
  struct Things {
    int32 count = 0, most = 0;  // that stand where the player is, and may
  };
  std::function<Things()> things = [] { return Things(); };
  /// Tells the server what stands where, if that has changed.
  std::function<void()> save = [] {};
};

inline Global<IslandSide> theIslandSide;
inline IslandSide& islandSide() { return *theIslandSide; }

}  // namespace morva
