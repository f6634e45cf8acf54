// Players whom the player doesn't want to hear.
#pragma once
#include <set>
#include <vector>

#include "net/packets/friend.h"

namespace morva {

struct BlockList {
  std::vector<PlayerUuidNamePacket> named;  // as the player blocked them
  std::set<int32> all;                      // all characters of theirs

  void atLogin() { *this = {}; }
};

}  // namespace morva
