// Ailments.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// How long those of somebody nearby last.
void SendGetVicinageAbnormalTime(int32 uuid);

}  // namespace morva
