// Chance, from one generator that a test can seed.
#pragma once
#include "engine/base/types.h"

namespace morva {

void seedRandom(uint64 seed);
/// From `low` up to, but without, `high`; `low` when there is nothing between them.
int32 randomBetween(int32 low, int32 high);
/// From 0 up to, but without, 1.
float randomFraction();

}  // namespace morva
