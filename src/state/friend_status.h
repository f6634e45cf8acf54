// What other characters are up to, and who of the player's people is there.
#pragma once
#include <map>
#include <vector>

#include "net/packets/friend.h"

namespace morva {

struct OnlineStatuses {
  std::map<int32, int16> all;  // by uuid, the player's own too

  /// What they had chosen whom the idle time set to away, by uuid. They may lose their link, or
  /// leave, before they touch the screen again.
  std::map<int32, int32> beforeAway;

  /// Who a question about many is about, until its answer comes. Low uuids aren't players.
  std::vector<int32> pending;
  void expect(int32 uuid) {
    constexpr int32 kFirstPlayer = 1601;
    if (uuid >= kFirstPlayer) pending.push_back(uuid);
  }

  /// 0 to 7: what a player can't have chosen is none.
  int16 of(int32 uuid) const {
    constexpr int16 kStatuses = 8;
    const auto known = all.find(uuid);
    return known == all.end() || known->second < 0 || known->second >= kStatuses ? int16(0)
                                                                                 : known->second;
  }

  void atLogin() { all.clear(), pending.clear(); }
};

/// Friends and guild members who play.
struct OnlinePeople {
  std::map<int32, int8> worlds;  // by uuid: this one or another, as OnlineStatusPacketRes has it
  bool has(int32 uuid) const { return worlds.contains(uuid); }
  void atLogin() { worlds.clear(); }
};

}  // namespace morva
