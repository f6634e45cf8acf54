// Has the smith do what was chosen, and tells how it went.
#pragma once
#include "engine/task/task.h"
#include "features/strengthen/smith_work.h"

namespace morva {

/// The player has agreed to it. `piece` is what is strengthened, if anything is.
Task<> forge(int32 registerID, SmithMode mode, SmithWork work, ItemRef piece, CancelToken token);

}  // namespace morva
