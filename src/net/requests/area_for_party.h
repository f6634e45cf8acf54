// Areas that a party has to itself for a while.
#pragma once
#include <memory>
#include <optional>

#include "engine/task/task.h"

namespace morva {

struct PartyOnlyReturnAreaIDPacket;

/// Where the player comes out of it again.
Task<std::shared_ptr<PartyOnlyReturnAreaIDPacket>> RequestReturnAreaIDAsync(CancelToken token = {});

/// The area whose land a party-only one shows. None when the server doesn't say.
Task<std::optional<int32>> RequestOriginalAreaIDAsync(CancelToken token = {});

/// For the player's party; PartyOnlyArea tells how it went.
void CreatePartyOnlyArea(int32 area);

// These stand in PartyOnlyArea, too.
void RequestPartyOnlyAreaInfo();
void RequestPartyOnlyAreaBonusJob();
void RequestBonusJobRemainingTime();

}  // namespace morva
