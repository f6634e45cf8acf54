// What scripts mark on the small map of the area where they run.
#pragma once
#include <vector>

#include "engine/observe/observable.h"

namespace morva {

/// Cells. One at (0, 0) isn't to be seen yet.
struct PlaceMark {
  int16 x = 0, y = 0;
  uint8 kind = 0;  // the colour of people; of shops 0 weapons, 1 items, 2 crafting
  friend bool operator==(const PlaceMark&, const PlaceMark&) = default;
};

using PlaceMarks = std::vector<PlaceMark>;

struct ScriptMarks {
  Observable<PlaceMarks> people, shops;

  void clear() { people = PlaceMarks(), shops = PlaceMarks(); }
  void atLogin() { clear(); }
};

}  // namespace morva
