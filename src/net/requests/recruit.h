// How guilds and players who look for each other come together.
#pragma once
#include "net/deed.h"
#include "net/packets/guild.h"
#include "net/packets/recruit.h"

namespace morva {

Task<Reply<PlayerProfilePacket>> RequestPlayerProfile(int32 player, CancelToken token);
Task<Reply<GuildRecruitInformation>> RequestGuildProfile(int32 guild, CancelToken token);
/// GuildError says how it went.
Settling<ResultPacket> ChangePlayerProfile(RecruitUserOnPacket profile, CancelToken token);
Settling<ResultPacket> ChangeGuildProfile(RecruitGuildOnPacket profile, CancelToken token);

using FoundGuilds = std::vector<RecruitSearchGuildItem>;
using FoundPlayers = std::vector<RecruitSearchUserItem>;
// None when the server doesn't answer
Task<std::optional<FoundGuilds>> SearchGuilds(RecruitSearchGuildAppendPacket wish,
                                              CancelToken token);
Task<std::optional<FoundPlayers>> SearchPlayers(RecruitSearchUserPacket wish, CancelToken token);
/// Those that want the player, and those that the player has asked.
Task<std::optional<FoundGuilds>> RequestScoutingGuilds(CancelToken token);
Task<std::optional<FoundGuilds>> RequestAskedGuilds(CancelToken token);
/// Those who want into the guild, and those whom it has asked.
Task<std::optional<FoundPlayers>> RequestApplicants(CancelToken token);
Task<std::optional<FoundPlayers>> RequestScoutedPlayers(CancelToken token);

/// One of the deeds between a guild and a player, by its id. The other one is named by its uuid.
Settling<ResultPacket> DoRecruit(Settled<ResultPacket> deed, int32 other, CancelToken token);

/// 0xRRGGBB by guild, of those that have chosen a color.
Task<std::map<int32, uint32>> RequestGuildNameColors(std::vector<int32> guilds, CancelToken token);

}  // namespace morva
