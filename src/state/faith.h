// The character's faith.
#pragma once
#include <algorithm>
#include <map>
#include <optional>
#include <vector>

#include "foundation/lookup.h"
#include "net/packets/faith.h"

namespace morva {

struct Faith {
  std::optional<FaithStatusInfoPacket> status;
  std::vector<FaithLevelInfoPacket> gains;  // that the player has yet to be told of
  struct Progress {
    int16 level = 0;
    int32 exp = 0;  // since that level
  };
  std::map<int8, Progress> progress;  // in each faith
  int8 request = 0;                   // 1 until its answer comes, then its result
  int8 extraResult = 0;               // FaithChangePacketRes's

  bool isOpen() const { return status && status->openFaith; }
  int8 nowFaithId() const { return status ? status->faithId : int8(0); }  // 0 is none
  Progress now() const { return get(progress, nowFaithId()); }
  /// 0 without any.
  int16 highestLevel() const {
    int16 highest = 0;
    for (const auto& [faith, reached] : progress) highest = std::max(highest, reached.level);
    return highest;
  }
  /// What leads from that level to the next.
  static int32 nextExp(int16 level) {
    const uint64 a = uint64(level + 400);
    return int32(a * (a * a + 3 * a * a * a / 4 / 25) / 30);
  }

  void atLogin() {}
};

}  // namespace morva
