// The operators' notices, which the message log repeats once a day.
#pragma once
#include "engine/task/task.h"

namespace morva {

/// As soon as the player stands in a normal field.
Task<> tellNoticesOfTheDay(CancelToken token);
/// They are to be told again today.
void forgetNoticesOfTheDay();

}  // namespace morva
