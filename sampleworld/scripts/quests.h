// Who wants something done, and the story that leads through all places.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva::sample {

/// The scripts' variable that is 1 once a quest is done.
constexpr int32 kDone = 8100;

/// Belongs behind a group's own scripts, whose entry 0 ends with `goto people`. Its last entry
/// marks on the map who has something to say.
std::string questScripts(int32 group);

}  // namespace morva::sample
