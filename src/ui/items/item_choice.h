// How many of each thing in the bag the player has chosen. It lives with the menu that offers the
// choice; the bag may change meanwhile.
#pragma once
#include <map>
#include <utility>

#include "state/bag.h"

namespace morva {

class ItemChoice {
 public:
  void set(const Item& item, int32 count) { _counts[{item.uuid, item.StackControllId}] = count; }
  /// At most what there is of it now.
  int32 of(const Item& item) const;
  /// So many more of it, or fewer, from whichever part of a large stack.
  void add(int32 uuid, int32 more);
  /// As the bag has them now, each with its count in userSelectNum.
  ItemBag::Items GetSelectedItemList() const;

 private:
  std::map<std::pair<int32, int32>, int32> _counts;  // by uuid and part of the stack
};

}  // namespace morva
