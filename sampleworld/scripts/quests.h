// Who wants something done, and the story that leads through all places.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva::sample {

/// The scripts' variable that is 1 once a quest is done.
constexpr int32 kDone = 8100;
/// The one that is 1 once the guard of the maze was beaten.
constexpr int32 kGuardBeaten = 8120;

/// Belongs behind a group's own scripts, whose entry 0 ends with `goto people`. Its last entry
/// marks on the map who has something to say.
std::string questScripts(int32 group);

}  // namespace morva::sample
