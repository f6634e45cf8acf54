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

void SendChannelRaidRanking(const RequestChannelRaidRankingDataPacket& wish) { send(wish); }
void SendChannelRaidRankingJobList(int32 area) { send(RequestRaidRankingJobListPacket{area}); }

}  // namespace morva
