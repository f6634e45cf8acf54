/*
 * Generates the wire code for the guild: founding and dissolving it, members, ranks, skills,
 * portal and names.
 */
#include "net/packets/guild.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<UuidPacket>;
template struct Wire<Compressed<UuidPacket>>;
template struct Wire<CreatePacket>;
template struct Wire<DissoluitonPacket>;
template struct Wire<NoticePacket>;
template struct Wire<MemberPacket>;
template struct Wire<MemberListPacket>;
template struct Wire<MemberUpdatePacket>;
template struct Wire<MemberUpdatePacketVec>;
template struct Wire<GuildExpPacket>;
template struct Wire<GuildSkillPacket>;
template struct Wire<GuildPortalPacket>;
// Nests GuildExpPacket and GuildSkillPacket, which also have ids of their own, so changing either
// alters this packet too.
template struct Wire<GuildStatePacket>;
template struct Wire<GuildAllSkillPacket>;
template struct Wire<Information>;
template struct Wire<ChangeAuthorityPacket>;
// The flag is a sum of bits: 5 is SET_PORTAL (1) plus GUILD_INVITATION (4), and MAX, 63, is all
// six together.
template struct Wire<ResGuildExtendAuthorityPacket>;
template struct Wire<SetGuildExtendAuthorityPacket>;
template struct Wire<GuildRequestPacketRes>;
template struct Wire<GuildNewRequestPacketRes>;
template struct Wire<GuildRenamePacket>;
template struct Wire<Compressed<GuildRenamePacket>>;
template struct Wire<GuildNewNamePacket>;
template struct Wire<GuildNameColorPacket>;
template struct Wire<GuildNameColorPacketRes>;

}  // namespace morva
