#include "net/requests/mission.h"

#include "net/ask.h"
#include "net/packets/mission.h"
#include "net/packets/script.h"

namespace morva {

Task<bool> sendCustomerMissionList(CancelToken token) {
  co_return bool(
      co_await ask<CustomerMissionListPacketResVec>(PI_CustomerMissionList, kPatience, token));
}

void sendMissionMaxNumber() { send(PI_MissionProgression); }
void SendQuestGiveup(int32 quest) { send(QuestGiveupPacket{quest}); }

}  // namespace morva
