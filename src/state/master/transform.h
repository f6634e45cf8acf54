// Items that turn a player into another figure.
#pragma once
#include "engine/base/types.h"

namespace morva {

struct TransformItemDB {
  int32 itemID = 0, rank = 0;
  int32 speed = 0, maxSpeed = 0;  // as new, and the most that its rank allows
  int32 nextRank = 0;             // the item that it can become
};

/// All 0 when there is no such item.
TransformItemDB GetTransformItemData(int32 itemID);

}  // namespace morva
