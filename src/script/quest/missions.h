// The missions in the store, as the field changes them.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva::NativeConnection {

/// Counts monsters that were defeated in all missions that want them.
void AddMissionKillMonster(const std::string& name, int32 count);

}  // namespace morva::NativeConnection
