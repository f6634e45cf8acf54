// The stars of an item add something to it: 51 kinds of bonuses, with 5 levels each.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva {

/// Its name and level, as the player reads them; empty without stars.
std::string getEquipAddBonus(uint8 stars);

}  // namespace morva
