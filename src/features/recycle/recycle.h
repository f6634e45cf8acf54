// Finery can be given back for something else, in a menu of its own.
#pragma once
#include "engine/task/task.h"
#include "state/item.h"

namespace morva {

/// Nobody wears it, and nothing keeps it from being given away.
bool canBeRecycled(const Item& item);
/// Outlives the menu that it is called from: the new one closes that.
Task<> openRecycling(ItemRef item);

}  // namespace morva
