// The player's buffs and ailments, as the server tells them.
#pragma once
#include <vector>

#include "net/packets/buff.h"

namespace morva {

struct BuffManager {
  std::vector<BuffPacket> bufflist;  // times left count down, in milliseconds
  // Until whoever shows them has read it: categories that ended, and that a newer buff took over
  std::vector<int32> erased, replaced;

  void SetBuffList(std::vector<BuffPacket> all);
  void AddBuff(std::vector<BuffPacket> more);
  void DeleteBuff(const std::vector<BuffEndPacket>& ended);
  bool has(int16 category) const;

  void atLogin() { *this = {}; }
};

}  // namespace morva
