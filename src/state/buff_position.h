// Buffs that lie on the ground.
#pragma once
#include <variant>
#include <vector>

#include "net/packets/buff.h"

namespace morva {

/// How they change, in order: one more, or one less. Whoever has applied them takes them out.
struct PositionBuffs {
  std::vector<std::variant<PositionBuffPacket, PositionBuffDepletionPacketRes>> changes;

  void atLogin() {}
};

}  // namespace morva
