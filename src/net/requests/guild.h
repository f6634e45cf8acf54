// What players do with their guild.
#pragma once
#include <string>

#include "net/deed.h"
#include "net/packets/account.h"
#include "net/packets/guild.h"
#include "net/packets/guild_home.h"

namespace morva {

/// Elsewhere than on islands the server tells them by itself.
inline void RequestGuildMembers() { send(PI_GuildList); }
/// Servers tell where its home is, and what the player may do there, only when they are asked: once
/// for each guild that the player finds themselves in.
void AskAboutOwnGuild();
/// Of a member: EXTEND_AUTHORITY that the rank allows, and the member is denied.
inline void ChangeExtendAuthority(int32 guild, int32 member, int32 withheld) {
  send(SetGuildExtendAuthorityPacket{guild, member, withheld});
}

/// GuildError says how it went.
using GuildAnswer = Settling<ResultPacket>;

GuildAnswer SendGuildCreate(std::string name, CancelToken token);
/// Nothing goes out when there is no place left. The player needn't wait: the answer's handler
/// tells them what it says.
void GuildInvite(int32 player);
/// The player has been asked. A no is told by its handler.
GuildAnswer GuildJoin(int32 inviter, CancelToken token);
/// The player becomes its master, as nobody has seen the last one for long. Its handler tells both.
GuildAnswer GuildPromote(CancelToken token);
/// The player leaves it.
GuildAnswer GuildRemove(CancelToken token);
/// The master ends it for all, and a mail tells them. Without one they just are in none.
GuildAnswer GuildDissolution(std::string mail, CancelToken token);
GuildAnswer GuildKick(int32 member, CancelToken token);
/// A member becomes the master in the player's place.
GuildAnswer GuildAssignment(int32 member, CancelToken token);
/// What is withheld of the rank follows a yes.
GuildAnswer GuildChangeAuthority(int32 member, int8 rank, int32 withheld, CancelToken token);
GuildAnswer GuildRename(GuildRenamePacket wish, CancelToken token);
GuildAnswer SendGuildNotice(std::string notice, CancelToken token);

/// The levels to reach.
GuildAnswer GuildSkillUp(GuildSkillPacket levels, CancelToken token);
/// All levels back to none; the guild is told the new ones.
inline void GuildSkillReset() { send(PI_GuildSkillReset); }
/// Where the player stands.
GuildAnswer GuildSetPortal(CancelToken token);
GuildAnswer GuildUsePortal(CancelToken token);
/// What the guild hands out to each member.
GuildAnswer GuildUseRationing(CancelToken token);

/// The store has it then.
Task<Reply<Compressed<GuildBoardMessage>>> RequestGuildBoard(CancelToken token);
Task<Reply<Compressed<GuildBoardTimeStamp>>> RequestGuildBoardTimeStamps(CancelToken token);
Task<Reply<ResGuildExtendAuthorityPacket>> RequestGuildRights(int32 member, CancelToken token);
GuildAnswer WriteOnGuildBoard(std::string message, CancelToken token);

}  // namespace morva
