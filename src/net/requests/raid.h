// Fights of many: the day's, and their rankings.
#pragma once
#include "net/ask.h"
#include "net/packets/raid.h"

namespace morva {

void SendDailyRaidGetInformation();
/// Whether the results name the character.
void SendDailyRaidNamePublicity(bool isNamed);

Task<Reply<ChannelRaidRankingDataWithAreaIdPacket>> RequestChannelRaidRanking(
    RequestChannelRaidRankingDataPacket wish, CancelToken token);
/// Which jobs take part there.
Task<Reply<ChannelRaidRankingParticipationJobPacket>> RequestChannelRaidRankingJobList(
    int32 area, CancelToken token);

}  // namespace morva
