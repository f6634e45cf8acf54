// Players whom the player doesn't want to hear.
#pragma once
#include <algorithm>
#include <set>
#include <vector>

#include "net/packets/friend.h"

namespace morva {

struct BlockList {
  static constexpr size_t BLACKLIST_MAX = 100;

  std::vector<PlayerUuidNamePacket> named;  // as the player blocked them
  std::set<int32> all;                      // all characters of theirs

  bool isFull() const { return named.size() >= BLACKLIST_MAX; }
  bool has(int32 uuid) const {
    return all.contains(uuid) ||
           std::ranges::count(named, uuid, &PlayerUuidNamePacket::playeruuid) > 0;
  }
  void add(const PlayerUuidNamePacket& who) {
    if (all.insert(who.playeruuid).second) named.push_back(who);
  }
  void remove(int32 uuid) {
    all.erase(uuid);
    std::erase_if(named, [&](auto& who) { return who.playeruuid == uuid; });
  }

  void atLogin() { *this = {}; }
};

}  // namespace morva
