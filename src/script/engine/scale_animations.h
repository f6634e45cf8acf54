// Objects that grow and shrink by themselves, step by step, in as many slots as the script has
// asked for.
#pragma once
#include <vector>

#include "engine/base/types.h"
#include "engine/math/vector.h"

namespace morva {

class ScaleAnimations {
 public:
  static constexpr int32 kStep = 70;  // milliseconds

  enum Return : uint8 { FOR_EVER = 1, ONCE = 2 };  // it goes back again
  struct Slot {
    int32 setNo = 0;
    Vector3 step;
    uint8 left = 0, length = 0;  // steps; without any it is free
    uint8 returns = 0;           // Return
    bool isOn = false;
  };
  /// Of another number all are free.
  void resize(size_t count) { _slots.assign(count, {}); }
  size_t size() const { return _slots.size(); }
  /// Throws std::out_of_range for none.
  Slot& slot(int32 index) { return _slots.at(size_t(index)); }
  /// All that an object does.
  void end(int32 setNo);
  /// So many steps have passed; the object takes one.
  void pass(int32 steps);

 private:
  std::vector<Slot> _slots;
};

}  // namespace morva
