// The character's faith.
#pragma once
#include <algorithm>
#include <map>
#include <optional>
#include <vector>

#include "net/packets/faith.h"

namespace morva {

struct Faith {
  std::optional<FaithStatusInfoPacket> status;
  std::vector<FaithLevelInfoPacket> gains;  // that the player has yet to be told of
  std::map<int8, int16> levels;             // of each faith
  int8 request = 0;                         // 1 until its answer comes, then its result
  int8 extraResult = 0;                     // FaithChangePacketRes's

  bool isOpen() const { return status && status->openFaith; }
  /// 0 without any.
  int16 highestLevel() const {
    int16 highest = 0;
    for (const auto& [faith, level] : levels) highest = std::max(highest, level);
    return highest;
  }

  void atLogin() {}
};

}  // namespace morva
