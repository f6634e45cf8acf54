/*
 * Generates the wire code for fishing, from the cast through the fight to the sale, and for the
 * fish box, the records and the fishbowl. An explicit instantiation may stand only once in a
 * program, so a type listed here must not be instantiated this way elsewhere.
 */
#include "net/packets/fishing.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<FishingModeStartPacket>;
template struct Wire<GraftFishingStartPacketResultUnit>;
// Shares its id with FishingModeStartPacket: one is sent, the other received.
template struct Wire<GraftFishingStartPacketResult>;
template struct Wire<GraftFishingFightPacket>;
template struct Wire<GraftFishingFightResult>;
template struct Wire<GraftFishDataPacket>;
template struct Wire<GraftFishBoxListPacketArray>;
template struct Wire<GraftFishingBoxSellUnitPacket>;
template struct Wire<GraftFishingBoxSellPacketArray>;
template struct Wire<GraftFishRecordUnit>;
template struct Wire<GraftFishRecordListPacketArray>;
// Its two vectors run in parallel, so entry 2 of the sizes belongs to entry 2 of the ids.
template struct Wire<GraftFishingNoticeOtherResult>;
template struct Wire<GraftFishingPetSelectPacket>;
template struct Wire<FishDataPacket>;
template struct Wire<FishBoxPacket>;
template struct Wire<IslandSetFishingItemPacket>;
template struct Wire<IslandFishingSuccessPacketRes>;
template struct Wire<IslandFishingReleasePacket>;
template struct Wire<IslandFishingReleasePacketRes>;
template struct Wire<IslandWriteFishbowlPacket>;
template struct Wire<FishExchangePacket>;
template struct Wire<FishExchangeData>;

}  // namespace morva
