// The character's faith.
#pragma once
#include <optional>
#include <vector>

#include "net/packets/faith.h"

namespace morva {

struct Faith {
  std::optional<FaithStatusInfoPacket> status;
  std::vector<FaithLevelInfoPacket> gains;  // that the player has yet to be told of
  int8 request = 0;                         // 1 until its answer comes, then its result
  int8 extraResult = 0;                     // FaithChangePacketRes's

  void atLogin() {}
};

}  // namespace morva
