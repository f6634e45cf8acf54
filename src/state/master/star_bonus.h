// The stars of an equipment: one bonus of many, in five levels.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva {

/// "☆Fire's blessing Lv3"; empty without stars.
std::string getEquipAddBonus(int32 star);

}  // namespace morva
