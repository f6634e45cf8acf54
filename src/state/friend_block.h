// Players whom the player doesn't want to hear.
#pragma once
#include <algorithm>
#include <set>
#include <vector>

#include "net/packets/friend.h"

namespace morva {

struct BlockList {
  std::vector<PlayerUuidNamePacket> named;  // as the player blocked them
  std::set<int32> all;                      // all characters of theirs

  bool has(int32 uuid) const {
    return all.contains(uuid) ||
           std::ranges::count(named, uuid, &PlayerUuidNamePacket::playeruuid) > 0;
  }

  void atLogin() { *this = {}; }
};

}  // namespace morva
