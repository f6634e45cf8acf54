// Areas that a party has to itself for a while.
#pragma once
#include <optional>

#include "net/ask.h"
#include "net/packets/area.h"

namespace morva {

/// Where the player comes out of it again.
Task<std::shared_ptr<PartyOnlyReturnAreaIDPacket>> RequestReturnAreaIDAsync(CancelToken token = {});

/// The area whose land a party-only one shows. None when the server doesn't say.
Task<std::optional<int32>> RequestOriginalAreaIDAsync(CancelToken token = {});

// What the party's menu asks
/// A result of 1 is a refusal.
Task<Reply<ResultPacket>> CreatePartyOnlyArea(int32 area, CancelToken token);
Task<Reply<PartyOnlyAreaInfomationPacket>> RequestPartyOnlyAreaInfo(CancelToken token);
Task<Reply<GetPartyOnlyAreaBonusJobPacket>> RequestPartyOnlyAreaBonusJob(CancelToken token);
Task<Reply<BonusJobRemainingTimePacket>> RequestBonusJobRemainingTime(CancelToken token);

}  // namespace morva
