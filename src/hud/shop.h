// The way out of the field, to the shop on the web.
#pragma once
#include "engine/task/task.h"

namespace morva {

/// If the player wants to, and doesn't fight.
Task<> goToShop();

}  // namespace morva
