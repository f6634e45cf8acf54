// What the archives say of single things on the islands.
#pragma once
#include <map>
#include <set>

#include "engine/base/types.h"
#include "engine/math/vector.h"

namespace morva {

struct IslandSettings {
  using Items = std::set<int32>;
  Items floating, late, still, grounded, growing;
  std::map<int32, Vector2> swimmingPlaces, floors;  // by island, and by house
  int32 lastEgg = 70068;                            // of those that hatch into pets

  bool floats(int32 item) const { return floating.contains(item); }  // a little above the ground
  bool drawsLater(int32 item) const { return late.contains(item); }
  bool turns(int32 item) const { return !still.contains(item); }
  bool rises(int32 item) const { return !grounded.contains(item); }
  /// When it comes; when it goes, it shrinks away.
  bool grows(int32 item) const { return growing.contains(item); }
};
const IslandSettings& islandSettings();

}  // namespace morva
