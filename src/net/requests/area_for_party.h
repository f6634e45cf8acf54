// Areas that a party has to itself for a while.
#pragma once
#include <memory>

#include "engine/task/task.h"

namespace morva {

struct PartyOnlyReturnAreaIDPacket;

/// Where the player comes out of it again.
Task<std::shared_ptr<PartyOnlyReturnAreaIDPacket>> RequestReturnAreaIDAsync(CancelToken token = {});

}  // namespace morva
