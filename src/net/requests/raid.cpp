/*
 * Asks for the day's raid and for channel rankings and hands the replies to the caller without
 * storing anything here. The choice about the name is sent with no answer awaited.
 */
#include "net/requests/raid.h"

#include "net/packets/account.h"
#include "net/packets/avatar.h"
#include "net/packets/raid.h"
#include "state/customer.h"

namespace morva {

Task<Reply<DailyRaidGetInformationPacketRes>> RequestDailyRaidInformation(CancelToken token) {
  return ask<DailyRaidGetInformationPacketRes>(
      PI_DailyRaidGetInformation, AvatarUuidPacket{customer().loginAvatarUuid}, kPatience, token);
}
void SendDailyRaidNamePublicity(bool isAnonymous) {
  // The record is named for another purpose and serves here to carry the flag, which goes out
  // uninverted; the ID gives it its meaning.
  send(PI_DailyRaidNamePublicity, DisplayIslandEquipPacket{isAnonymous});
}

Task<Reply<ChannelRaidRankingDataWithAreaIdPacket>> RequestChannelRaidRanking(
    RequestChannelRaidRankingDataPacket wish, CancelToken token) {
  return ask<ChannelRaidRankingDataWithAreaIdPacket>(wish, kPatience, token);
}
Task<Reply<ChannelRaidRankingParticipationJobPacket>> RequestChannelRaidRankingJobList(
    int32 area, CancelToken token) {
  return ask<ChannelRaidRankingParticipationJobPacket>(RequestRaidRankingJobListPacket{area},
                                                       kPatience, token);
}

}  // namespace morva
