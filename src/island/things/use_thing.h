// What some things are for, beside being looked at.
#pragma once
#include "island/things/types.h"

namespace morva {

/// False when a tap does no more than move it.
bool useThing(const Ref<IslandObject>& thing);

}  // namespace morva
