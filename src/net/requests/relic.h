// What the player asks for at the relic glass. An answer counts however late it comes, and whether
// or not anybody still waits for it: then the glass, the crystals and the points follow it. Each
// gives what was granted; none is a refusal.
#pragma once
#include "net/deed.h"
#include "net/packets/relic.h"

namespace morva {

template <class Answer>
using Granted = std::shared_ptr<const Answer>;

/// All there is to know of it.
Task<Reply<RelicInfoPacketRes>> RequestRelicInfo(CancelToken token);

Deed<Granted<ResultPacket>> RequestRelicSet(RelicCrystalSettingItemPacket crystal);
Deed<Granted<ResultPacket>> RequestRelicUnset(RelicCrystalSettingItemPacket crystal);
Deed<Granted<ResultPacket>> RequestRelicMove(RelicCrystalMovePacket move);
Deed<Granted<ResultPacket>> RequestRelicAllPickup();
/// One more cell, for so many points.
Deed<Granted<ResultPacket>> RequestRelicUnlock(int32 points);
/// The glass of another kind of fighter.
Deed<Granted<ResultPacket>> RequestRelicGlassType(int8 type);

/// A sealed crystal of the bag, by its uuid, is opened.
Deed<Granted<RelicCrystalPacket>> RequestRelicOpen(int32 item);
Deed<Granted<RelicCrystalPacket>> RequestRelicNewColor(RelicCrystalPacket crystal);
Deed<Granted<RelicCrystalPacket>> RequestRelicNewType(RelicCrystalPacket crystal);
/// It becomes an item again, for so many points.
Deed<Granted<ItemPacket>> RequestRelicToItem(RelicCrystalPacket crystal, int32 points);
/// It becomes points. An item of the bag, by its uuid, may help; 0 is none.
Deed<Granted<RelicCrystalDestroyPacketRes>> RequestRelicDestroy(RelicCrystalPacket crystal,
                                                                int32 support);

/// New crystals: of a recipe, of which one of three comes out or the chosen one; or a certain one;
/// or of an element alone.
Settling<GenerateRelicCrystaPacketRes> RequestRelicCrysta(
    Settled<GenerateRelicCrystaPacketRes> kind, GenerateRelicCrystaPacket wish, CancelToken token);

}  // namespace morva
