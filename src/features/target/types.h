// Another player, to whom something is done.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva {

struct TargetPlayer {
  int32 uuid = 0;
  std::string name;

  /// As the player wants to read it.
  std::string shownName() const;
};

}  // namespace morva
