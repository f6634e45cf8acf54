// The player's guild. Its uuid is 0 without one.
#pragma once
#include <map>
#include <string>

#include "net/packets/guild.h"
#include "state/members.h"

namespace morva {

struct Guild : Members<MemberPacket, &MemberPacket::avataruuid> {
  static constexpr size_t GuildMemberMax = 110;

  Information about;
  GuildStatePacket state;      // its level and its skills
  GuildPortalPacket portal;    // its area is 0 until it is set
  int32 nameColor = 0xFFFFFF;  // 0xRRGGBB
  std::string formerName;      // until the new one is known
  std::string toldNotice;      // the last one that the log has told

  /// What members are denied though their rank allows it: EXTEND_AUTHORITY, by member.
  std::map<int32, int32> withheld;
  /// What members have written on the board, and when, as the server puts it.
  std::map<int32, std::string> board, boardStamps;

  /// How much of the way to the next level is done, from 0 to 1.
  double levelRatio() const {
    constexpr int32 kLast = 100;
    const double level = state.state.level;
    return level == kLast ? 1 : state.state.exp / (level * level * level * level + 50 * level + 49);
  }

  void atLogin() { *this = {}; }
};

/// Why it refuses, by GuildError: a text's key. Nobody reads that they are blocked.
const char* whyGuildRefuses(int8 error);

/// The colour in which a guild's name shows, of one that is told as 0xRRGGBB: white while the
/// operators give names no colours.
uint32 shownGuildColor(uint32 told);

}  // namespace morva
