// Held by what a menu or a window can't give back once it is closed: a fish that was just landed,
// a shelf that is being arranged. What closes all that is open waits for its end: invitations, and
// the window of what didn't fit into the bag.
//
// A component begins one when it opens, not as a plain member: templates keep components that never
// end.
#pragma once
#include "engine/base/types.h"

namespace morva {

class Undisturbed {
 public:
  Undisturbed() { ++_count; }
  ~Undisturbed() { --_count; }
  Undisturbed(const Undisturbed&) = delete;
  Undisturbed& operator=(const Undisturbed&) = delete;

  static bool isWanted() { return _count > 0; }

 private:
  static inline int32 _count = 0;
};

}  // namespace morva
