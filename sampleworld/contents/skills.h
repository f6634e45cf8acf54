// What skills take from whoever uses them.
#pragma once
#include "engine/base/types.h"

namespace morva::sample {

/// The MP that a skill costs at its first level, as the game names it to who has `full` at most.
/// Those whose price depends on more than that are free: nobody learns them here.
int32 mpCost(int32 skill, int32 full);

}  // namespace morva::sample
