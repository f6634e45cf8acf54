// The player's guild. Its uuid is 0 without one.
#pragma once
#include "net/packets/guild.h"
#include "state/members.h"

namespace morva {

struct Guild : Members<MemberPacket, &MemberPacket::avataruuid> {
  Information about;
  GuildStatePacket state;      // its level and its skills
  int32 nameColor = 0xFFFFFF;  // 0xRRGGBB

  /// How much of the way to the next level is done, from 0 to 1.
  double levelRatio() const {
    constexpr int32 kLast = 100;
    const double level = state.state.level;
    return level == kLast ? 1 : state.state.exp / (level * level * level * level + 50 * level + 49);
  }

  void atLogin() { *this = {}; }
};

}  // namespace morva
