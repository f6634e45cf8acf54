// The home of the player's guild.
#pragma once
#include "net/deed.h"
#include "net/packets/guild_home.h"

namespace morva {

/// Answered with 0, with 2 when it can't be there, else with an error.
Settling<ResultPacket> SendGuildHome(GuildHomeDataPacket home, CancelToken token);

/// Back to where the player came from.
void warpSavePoint();

}  // namespace morva
