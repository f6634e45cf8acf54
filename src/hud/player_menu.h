// What one can do with another player.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// Aims at somebody near, and opens the menu of those who are.
void openPlayerMenu(int32 uuid);
/// Whom it is being opened for, who may be out of the picture and can't be aimed at then. 0 is
/// nobody.
int32 takePlayerOfMenu();

}  // namespace morva
