/*
 * Asks for the missions and the progress in the story, and gives quests up.
 */
#include "net/requests/mission.h"

#include "net/packets/mission.h"
#include "net/packets/script.h"

namespace morva {

Task<bool> sendCustomerMissionList(CancelToken token) {
  // The caller learns only whether an answer came, not what was in it.
  co_return bool(
      co_await ask<CustomerMissionListPacketResVec>(PI_CustomerMissionList, kPatience, token));
}

void sendMissionMaxNumber() { send(PI_MissionProgression); }
Settling<ResultPacket> SendQuestGiveup(int32 quest, CancelToken token) {
  return askAndSettle<ResultPacket>(QuestGiveupPacket{quest}, kPatience, std::move(token),
                                    kStoredAlready, kToldOnlyOnce);
}

}  // namespace morva
