// The character's faith: what the player is told of it.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva::NativeConnection {

/// On CHANGE_FLAG::FAITH_LEVEL_INFO: what was gained.
void UpdateFaithLevel();

/// Of faith 0, that there is none. Empty beyond the last one.
std::string GetGodNameShort(int32 faith);
std::string GetGodNameLong(int32 faith);

}  // namespace morva::NativeConnection
