#pragma once
#include "engine/base/types.h"

namespace morva::sample {

/// Whether that event goes on in the world.
bool isHeld(int32 event);

}  // namespace morva::sample
