// What some things are for, beside being looked at.
#pragma once
#include "island/things/types.h"

namespace morva {

/// False when a tap on it opens nothing.
bool useThing(const Ref<IslandObject>& thing);

}  // namespace morva
