/*
 * Explicitly instantiates Wire for the mission records, from a single goal up to the lists of all
 * the account's characters.
 */
#include "net/packets/mission.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<MissionCollectItem>;
template struct Wire<MissionDefeatEnemy>;
template struct Wire<MissionPacket>;
template struct Wire<MissionArrayPacket>;
template struct Wire<CustomerMissionListPacketRes>;
template struct Wire<CustomerMissionListPacketResVec>;
template struct Wire<ResMissionMaxNumberPacket>;

}  // namespace morva
