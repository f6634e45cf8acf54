// Areas that a party has to itself for a while.
#pragma once
#include <vector>

#include "net/packets/area.h"

namespace morva {

struct PartyOnlyArea {
  std::vector<PartyOnlyAreaNoticePacket> notices;  // for the player to read

  void atLogin() {}
};

}  // namespace morva
