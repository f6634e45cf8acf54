// The players nearby.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// Aims at somebody near, and opens the menu of those who are.
void openPlayerMenu(int32 uuid);

}  // namespace morva
