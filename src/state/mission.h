// What players have been asked to do.
#pragma once
#include <memory>

#include "net/packets/mission.h"

namespace morva {

/// The character that plays.
struct Missions {
  MissionArrayPacket list;  // the server sends all of them anew

  void atLogin() { list.array.clear(); }
};

/// The account's characters.
struct AccountMissions {
  std::shared_ptr<CustomerMissionListPacketResVec> list;  // none until it was asked for

  void atLogin() {}
};

/// How far in the story any character on this device has come; -1 until the server says.
int32 furthestMission();
/// Counts only when it is farther.
void noteMission(int32 number);

}  // namespace morva
