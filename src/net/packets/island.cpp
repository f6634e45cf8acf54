/*
 * Explicitly instantiates Wire for the packets about islands: what is placed on them, who may
 * visit, and moving between them.
 */
#include "net/packets/island.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<ArangeObjectPacket>;
template struct Wire<ArangeObjectPacketArray>;
template struct Wire<IslandArangeDataPacket>;
template struct Wire<HouseWriteArangePacket>;
template struct Wire<ArangeObjectCountPacket>;
template struct Wire<ArangeObjectCountPacketArray>;
// The array holds exactly four lists, so an unused one is still there, just empty.
template struct Wire<IslandObjectCountPacket>;
template struct Wire<IslandBillingObject>;
template struct Wire<IslandBillingObjectPacketArray>;
// Sent alone under PI_IslandAdd and also nested in IslandIndexData, so a new field affects both
// uses.
template struct Wire<IslandIndexPacket>;
template struct Wire<IslandSpotPacket>;
template struct Wire<IslandIndexData>;
template struct Wire<IslandIndexDataArray>;
template struct Wire<WildPetStatus>;
template struct Wire<IslandCustomerStatusPacket>;
template struct Wire<IslandStatusPacket>;
template struct Wire<IslandVisitData>;
template struct Wire<OtherIslandTypePacket>;
// asksPassword needs both conditions: flag 1 with inviteType PARTY gives false, with NUMBER true.
template struct Wire<OtherIslandStatusPacket>;
template struct Wire<OtherIslandStatusPacketList>;
template struct Wire<IslandLoginPacket>;
template struct Wire<IslandLoginPacketRes>;
template struct Wire<IslandMovePacket>;
template struct Wire<IslandDestructionPacket>;
template struct Wire<IslandAddPacketRes>;
template struct Wire<IslandFirstLoginSavePacket>;
template struct Wire<GetIslandListPacket>;
template struct Wire<GetIslandListPacketRes>;
template struct Wire<IslandPointPacketRes>;
template struct Wire<IslandPointItemData>;

}  // namespace morva
