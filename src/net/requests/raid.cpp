#include "net/requests/raid.h"

#include "net/packets/account.h"
#include "net/packets/avatar.h"
#include "net/packets/raid.h"
#include "net/send.h"
#include "state/customer.h"

namespace morva {

void SendDailyRaidGetInformation() {
  send(PI_DailyRaidGetInformation, AvatarUuidPacket{customer().loginAvatarUuid});
}
void SendDailyRaidNamePublicity(bool isNamed) {
  send(PI_DailyRaidNamePublicity, DisplayIslandEquipPacket{isNamed});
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
