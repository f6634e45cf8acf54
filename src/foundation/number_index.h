// Where things stand in a list, found by their numbers.
#pragma once
#include <algorithm>
#include <bit>
#include <utility>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// Looked up again and again, and hardly ever changed: so at least half of the slots stay free, a
/// number stands in its own slot or just behind it, and nothing leaves but all at once.
class NumberIndex {
 public:
  static constexpr uint32 NOWHERE = ~0u;

  uint32 find(int32 number) const {
    return _slots.empty() ? NOWHERE : _slots[slotOf(number)].place;
  }
  /// One that isn't there yet.
  void add(int32 number, uint32 place) {
    if (2 * ++_count > _slots.size()) grow();
    _slots[slotOf(number)] = {number, place};
  }
  void clear() {
    std::ranges::fill(_slots, Slot{});
    _count = 0;
  }

 private:
  struct Slot {
    int32 number = 0;
    uint32 place = NOWHERE;  // the slot is free
  };

  /// Where it stands, or would.
  size_t slotOf(int32 number) const {
    constexpr uint32 kSpread = 0x9E3779B9;  // neighbours go far apart
    size_t slot = uint32(number) * kSpread >> _shift;
    while (_slots[slot].number != number && _slots[slot].place != NOWHERE)
      slot = (slot + 1) & (_slots.size() - 1);
    return slot;
  }
  void grow() {
    const auto before =
        std::exchange(_slots, std::vector<Slot>(std::max<size_t>(2 * _slots.size(), 16)));
    _shift = 32 - std::countr_zero(_slots.size());
    for (const Slot& slot : before)
      if (slot.place != NOWHERE) _slots[slotOf(slot.number)] = slot;
  }

  std::vector<Slot> _slots;  // a power of two
  size_t _count = 0;
  int _shift = 0;
};

}  // namespace morva
