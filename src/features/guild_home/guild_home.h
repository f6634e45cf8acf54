// The home of the player's guild.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/task/task.h"
#include "net/packets/login.h"

namespace morva::NativeConnection {

struct GuildHomeData {
  int32 areaID = 0;
  std::string areaName, serverName;  // empty while there is none, or in a world that isn't known
};
GuildHomeData getGuildHomeDataFromNative();

/// The worlds that can have one; no island does. Empty while the login server hasn't told of any.
std::vector<ServerInfomationPacket> guildHomeWorlds();
/// Whether it is in this world; none when the guild has none, or it isn't known where.
std::optional<bool> isGuildHomeHere();
/// Goes there, to another world if need be.
void EnterGuildHome();
/// False when it can't be had.
Task<bool> FetchTune(int32 number, CancelToken token);

/// On CHANGE_FLAG::GUILD_HOME_UPDATE: whoever is at home goes along to the new one, or hears its
/// new tune.
void followGuildHome();
/// What one hears there; -1 when the server hasn't told.
int32 guildHomeTune();

}  // namespace morva::NativeConnection
