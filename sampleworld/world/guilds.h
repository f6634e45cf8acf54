// Guilds, whose members may play in any world. One is kept with the character who founded it.
#pragma once
#include "net/packets/guild.h"
#include "net/packets/guild_home.h"
#include "net/packets/guild_storage.h"
#include "net/packets/recruit.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "skills/types.h"

namespace morva::sample {

struct Guild {
  struct Member {
    int32 uuid = 0;
    int8 rank = MemberPacket::FG_GENERAL;
    int32 withheld = ResGuildExtendAuthorityPacket::MAX;
  };

  Information about;
  std::vector<Member> members;
  int32 nameColor = 0xFFFFFF;
  GuildStatePacket state{.state = {.level = 1}};
  GuildPortalPacket portal;
  GuildHomeDataPacket home;  // its port is the world's number, for ports change with each run
  std::vector<GuildBoardMessage> board;
  std::vector<GuildBoardTimeStamp> stamps;
  GuildRecruitInformation profile;
  std::vector<int32> applicants, scouted;  // who wants to come, and who was asked to
  Bag storage;
  int32 storageOpener = 0;
  std::vector<GuildStrageItemLogPacket> history;  // of the storage

  Member* find(int32 uuid);
};

/// All that characters have founded.
std::vector<Guild*> allGuilds(GameServer& world);
/// Null without one.
Guild* guildOf(GameServer& world, int32 uuid);
inline Guild* guildOf(Person& who) { return guildOf(who.world(), who.uuid()); }
/// What their guild has learned; nothing without one.
GuildSkillPacket guildSkillsOf(Person& who);
/// What the guild link, which comes with a guild's level, adds to a value.
int32 bonusOfGuild(Person& who, Bonus value);
/// Whose guild it is if they may do there what takes such a rank, or that right of
/// EXTEND_AUTHORITY; else null, and they read why.
Guild* guildFor(Person& who, PacketIdToClient question, int8 rank, int32 right = 0);
bool isNameTaken(GameServer& world, const std::string& name);
void tellHome(Person& who, const Guild& guild);
/// They are worth nothing without one.
void tellGuildPoints(Person& who);
void setRank(GameServer& world, Guild& guild, Guild::Member& member, int8 rank);
/// False for whoever is in one, and when it is full.
bool mayJoinGuild(GameServer& world, const Person& who, const Guild& guild);
bool joinGuild(GameServer& world, Person& who, Guild& guild);
/// Before the character is deleted: its guild goes on without it.
void leaveGuildForGood(GameServer& world, Person& who);

template <class Record>
void tellMembers(GameServer& world, const Guild& guild, PacketIdToClient id, const Record& record) {
  for (const auto& member : guild.members)
    if (auto who = world.findAnywhere(member.uuid)) who->send(id, record);
}
template <class Record>
void tellMembers(GameServer& world, const Guild& guild, const Record& record) {
  tellMembers(world, guild, Record::id, record);
}

}  // namespace morva::sample
