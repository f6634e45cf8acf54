// The party that the player is in.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// With 1 the server tells of no other players than its members.
void SendDrawPartySettings(int32 setting);

}  // namespace morva
