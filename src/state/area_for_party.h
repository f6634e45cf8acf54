// Areas that a party has to itself for a while.
#pragma once
#include <memory>
#include <vector>

#include "net/packets/area.h"

namespace morva {

struct PartyOnlyArea {
  int32 originalArea = 0;
  int32 createResult = 0;
  int32 bonusJobSeconds = 0;  // that are left
  std::shared_ptr<PartyOnlyAreaInfomationPacket> information;
  std::shared_ptr<GetPartyOnlyAreaBonusJobPacket> bonusJobs;
  std::shared_ptr<PartyOnlyReturnAreaIDPacket> returnArea;
  std::vector<PartyOnlyAreaNoticePacket> notices;  // for the player to read

  void atLogin() {}
};

}  // namespace morva
