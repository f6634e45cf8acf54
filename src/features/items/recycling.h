// Some items can be turned into others, in a menu of their own.
#pragma once
#include "engine/task/task.h"
#include "state/item.h"

namespace morva {

/// That menu, as whoever opens it knows it.
class RecycleTarget {
 public:
  virtual ~RecycleTarget() = default;
  virtual void setTargetItem(ItemRef item) = 0;
};

/// Nobody wears it, and nothing keeps it from being given away.
bool canBeRecycled(const Item& item);
/// Outlives the menu that it is called from: the new one closes that.
Task<> openRecycling(ItemRef item);

}  // namespace morva
