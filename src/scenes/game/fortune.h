// The player's fortune, once a day.
#pragma once

namespace morva {

/// Shows it when neither a script nor other news of the day is in its way. In each pass of changes.
void tellFortune();

}  // namespace morva
