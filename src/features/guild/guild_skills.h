// What guilds learn. Each level of a guild gives it a point to spend on four skills; two more come
// with the level itself.
#pragma once
#include <span>
#include <string>

#include "net/packets/guild.h"

namespace morva {

struct GuildSkill {
  enum { MAX_LEVEL = 10 };

  const char *name, *details[2];                    // texts' keys
  int32 GuildSkillPacket::* level = {};             // none: the guild's own counts
  int32 needs = 1;                                  // it has an effect from this level on
  const char* effective = {};                       // how players read that; none: by its level
  const char* missing = "guild_skill_not_learned";  // what they read before

  int32 levelIn(const GuildStatePacket& guild) const {
    return level ? guild.skill.*level : guild.state.level;
  }
  bool worksAt(int32 at) const { return at >= needs; }
  /// Red while it has no effect.
  std::string statusAt(int32 at) const;

  static const GuildSkill PORTAL, RATIONING, STORAGE, LINK, TACTICS, GATHERING;
};

/// To raise a skill from this level to the next.
int32 guildSkillCost(int32 level);
/// All that its levels have cost.
int32 guildSkillPoints(const GuildSkillPacket& levels);

}  // namespace morva
