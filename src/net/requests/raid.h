// Fights of many: the day's, and their rankings.
#pragma once
#include "net/ask.h"
#include "net/packets/raid.h"

namespace morva {

Task<Reply<DailyRaidGetInformationPacketRes>> RequestDailyRaidInformation(CancelToken token);
/// Whether the results keep the character's name to themselves.
void SendDailyRaidNamePublicity(bool isHidden);

Task<Reply<ChannelRaidRankingDataWithAreaIdPacket>> RequestChannelRaidRanking(
    RequestChannelRaidRankingDataPacket wish, CancelToken token);
/// Which jobs take part there.
Task<Reply<ChannelRaidRankingParticipationJobPacket>> RequestChannelRaidRankingJobList(
    int32 area, CancelToken token);

}  // namespace morva
