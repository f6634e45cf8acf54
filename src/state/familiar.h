// What the player's familiars tell.
#pragma once
#include <vector>

#include "net/packets/familiar.h"

namespace morva {

/// To be read, in order.
struct Familiars {
  std::vector<FamiliarUnsummonPacket> departed;
  std::vector<FamiliarInfoPacket> news;

  void atLogin() {}
};

}  // namespace morva
