// What other characters are up to.
#pragma once
#include <map>
#include <vector>

#include "net/packets/friend.h"

namespace morva {

struct OnlineStatuses {
  PlayerOnlineStatusPacket asked;  // the answer to a question about one character
  std::map<int32, int16> others;   // by uuid

  /// Who a question about many is about, until its answer comes. Low uuids aren't players.
  std::vector<int32> pending;
  void expect(int32 uuid) {
    constexpr int32 kFirstPlayer = 1601;
    if (uuid >= kFirstPlayer) pending.push_back(uuid);
  }

  int16 of(int32 uuid) const {
    if (asked.avatarUuid == uuid) return asked.online_status;
    auto known = others.find(uuid);
    return known == others.end() ? int16(0) : known->second;
  }

  void set(int32 uuid, int16 status) {
    if (asked.avatarUuid == uuid) asked.online_status = status;
    others[uuid] = status;
  }

  void atLogin() {}
};

}  // namespace morva
