// Fights of many: the day's, and their rankings.
#pragma once
#include "net/packets/raid.h"

namespace morva {

void SendDailyRaidGetInformation();
/// Whether the results name the character.
void SendDailyRaidNamePublicity(bool isNamed);

void SendChannelRaidRanking(const RequestChannelRaidRankingDataPacket& wish);
/// Which jobs take part there.
void SendChannelRaidRankingJobList(int32 area);

}  // namespace morva
