// What guilds are asked to do.
#pragma once
#include "net/packets/guild_quest.h"
#include "net/send.h"

namespace morva {

/// Has the server give the player's guild its next one.
inline void SendGuildQuestOrder() { send(PI_GuildQuestOrder); }
/// Which ones count now.
inline void RequestGuildQuestVersion() { send(PI_GuildQusetVersion); }

}  // namespace morva
