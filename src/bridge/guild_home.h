// The home of the player's guild.
#pragma once
#include "engine/base/types.h"

namespace morva::NativeConnection {

/// On CHANGE_FLAG::GUILD_HOME_UPDATE: whoever is at home goes along to the new one, or hears its
/// new tune.
void followGuildHome();
/// What one hears there; -1 when the server hasn't told.
int32 guildHomeTune();

}  // namespace morva::NativeConnection
