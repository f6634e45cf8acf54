// Where the player's guild has its home.
#pragma once
#include <optional>

#include "net/packets/guild_home.h"

namespace morva {

struct GuildHome {
  std::optional<GuildHomeDataPacket> data;
  bool isAskedFor = false;

  void atLogin() { *this = {}; }
};

}  // namespace morva
