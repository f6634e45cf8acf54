// What members of a guild may do there. The rank decides most of it; of some rights a member can be
// denied what the rank allows.
#pragma once
#include "net/packets/guild.h"

namespace morva::GroupManager {

/// All by bits of EXTEND_AUTHORITY.
struct GuildRank {
  const char* name = "";  // a text's key
  int32 optional = 0;     // whoever has the rank may be given or denied these
  int32 denied = 0;       // to begin with
  int32 never = 0;        // whatever else is said
};
/// That of nobody for what is no rank.
const GuildRank& guildRank(int32 authority);

/// The player's own; FG_NOTJOIN without a guild.
int32 ownGuildRank();
/// Whether the player may change how the guild is set up.
bool CheckHasAuthorityToEdit();
/// Whether the player has this right, one of EXTEND_AUTHORITY.
bool hasGuildRight(int32 right);
/// Whether somebody has it who has that rank and is denied these. Nobody denies a master anything.
bool hasGuildRight(int32 right, int32 authority, int32 withheld);
/// Whether the player may do what comes with a rank. Below it, those may who were given the right.
bool mayInGuild(int32 rank, int32 right);

}  // namespace morva::GroupManager
