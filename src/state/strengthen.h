// How likely it is that two pieces of equipment become one.
#pragma once
#include <span>

#include "engine/base/types.h"

namespace morva {

/// What can be added, and what it is good for.
struct CombinationAid {
  int32 item, rate;
  const char* effect;
};

struct Combination {
  bool adds = false;  // the material's star goes over, or else the base's own gets brighter
  int32 star = 0;     // level of that star
  bool isWeapon = false;
  int32 better = 0;  // in attack or defence, than others of the base's kind
  int32 aid = 0;     // an item; 0 is none

  /// How many of a hundred succeed, as the server reckons, too.
  int32 rate() const;
  static std::span<const CombinationAid> aids(bool adds);
};

/// What recipes make of an equipment's attack or defence.
constexpr int32 mostImprovement(bool isWeapon) { return isWeapon ? 15 : 6; }

}  // namespace morva
