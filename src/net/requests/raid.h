// Fights of many: the day's, and their rankings.
#pragma once
#include "net/ask.h"
#include "net/packets/raid.h"

namespace morva {

Task<Reply<DailyRaidGetInformationPacketRes>> RequestDailyRaidInformation(CancelToken token);
/// Whether the results leave out the player's name.
void SendDailyRaidNamePublicity(bool isAnonymous);

Task<Reply<ChannelRaidRankingDataWithAreaIdPacket>> RequestChannelRaidRanking(
    RequestChannelRaidRankingDataPacket wish, CancelToken token);
/// Which jobs take part there.
Task<Reply<ChannelRaidRankingParticipationJobPacket>> RequestChannelRaidRankingJobList(
    int32 area, CancelToken token);

}  // namespace morva
