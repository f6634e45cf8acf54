/*
 * Compiles the members of Wire for the raid records into this one unit, by explicit instantiation.
 * The records are plain structs, which RecordReader walks in the order of their members, so moving
 * a member in raid.h moves it in the bytes too.
 */
#include "net/packets/raid.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<RequestChannelRaidRankingDataPacket>;
// The nested request is read in place with nothing before it: 4 + 4 + 1 + 4 bytes, then two uuids
// of 4, so 21 in all.
template struct Wire<CacheRequestChannelRaidRankingDataPacket>;
template struct Wire<RequestChannelRaidRankingPacket>;
template struct Wire<UnitChannelRaidRankingDataPacket>;
template struct Wire<UnitChannelRaidRankingDataWithUuidPacket>;
template struct Wire<UnitChannelRaidRankingDataWithDamagePacket>;
template struct Wire<ChannelRaidRankingDataPacket>;
template struct Wire<ChannelRaidRankingDataWithUuidPacket>;
template struct Wire<ChannelRaidRankingDataWithAreaIdPacket>;
template struct Wire<RequestRaidRankingJobListPacket>;
template struct Wire<ChannelRaidRankingParticipationJobPacket>;
template struct Wire<DailyRaidEntryUnit>;
template struct Wire<DailyRaidWinPrizeUnit>;
template struct Wire<DailyRaidGetInformationPacketRes>;

}  // namespace morva
