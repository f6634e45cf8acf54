// What the player says to the server while fishing, and about fish. The fish box follows by itself,
// as soon as the server agrees.
#pragma once
#include <vector>

#include "net/deed.h"
#include "net/packets/fishing.h"

namespace morva {

/// What bites; the first of them is on the hook. The bait is used up.
Settling<GraftFishingStartPacketResult> RequestFishingStart(int32 bait, CancelToken token);
void SendFishingFight();
void SendFishingPosition(const GraftFishingFightPacket& fish);
/// The fish is gone, or the player gives it up.
Task<bool> RequestFishingInterruption(CancelToken token);

using Catch = std::vector<GraftFishDataPacket>;
Settling<ZeroPacket> RequestCatchSale(CancelToken token);
Settling<ResultPacket> RequestCatchIntoBox(Catch caught, CancelToken token);
/// Some of what was caught, and of what the box holds. The rest of the catch goes there.
Settling<ResultPacket> RequestFishSale(Catch sold, Catch kept, CancelToken token);
/// Out of the box.
Settling<ResultPacket> RequestFishSale(GraftFishDataPacket sold, CancelToken token);

}  // namespace morva
