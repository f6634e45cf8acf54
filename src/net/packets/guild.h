// The guild: its members, ranks, skills and notices.
#pragma once
#include "net/packets/basic.h"

namespace morva {

/// A guild; the id tells which. Sent as 0x20D0, 0x20E4, 0x20E6, 0x20E7, 0x20E9. Sent in
/// lists as 0x20F2.
struct UuidPacket {
  int32 guilduuid{};
};

/// The player founds a guild. Sent as 0x2080.
struct CreatePacket {
  std::string guildname;
};

/// The player dissolves the guild. Sent as 0x20A1.
struct DissoluitonPacket {
  std::string dissolutionMailBody;
};

/// The guild's new notice. Sent as 0x208E.
struct NoticePacket {
  std::string notice;
};

/// A member of the guild. Received as 0x20B0.
struct MemberPacket {
  enum GuildAuthority {
    FG_NOTJOIN = 0,
    FG_GENERAL = 1,
    FG_ADVANCE = 2,
    FG_SUBMASTER = 3,
    FG_MASTER = 4,
  };

  int32 avataruuid{};
  std::string name;
  int16 level{};
  int16 job{};
  int8 authority{};  // GuildAuthority
};

/// All members of the guild. Received as 0x2084.
struct MemberListPacket {
  std::vector<MemberPacket> array;
};

/// A member has another level or job. Received as 0x20B4.
struct MemberUpdatePacket {
  int32 avataruuid{};
  int16 level{};
  int16 job{};
};

struct MemberUpdatePacketVec {
  std::vector<MemberUpdatePacket> array;
};

/// How far the guild is. Received as 0x209B.
struct GuildExpPacket {
  int32 level{};
  int32 exp{};
};

/// The guild's skills; sent, the levels to reach. Sent as 0x2091.
struct GuildSkillPacket {
  int32 tactice{};
  int32 gathering{};
  int32 distribute{};
  int32 strage{};
};

/// Where the guild's portal leads. Received as 0x209A.
struct GuildPortalPacket {
  int32 areaid{};
  int32 x{};
  int32 z{};
};

/// How far the guild is, and its skills. Received as 0x2090.
struct GuildStatePacket {
  GuildExpPacket state;
  GuildSkillPacket skill;
};

struct GuildAllSkillPacket {
  int32 guilduuid{};
  GuildExpPacket exp;
  GuildSkillPacket skill;
  GuildPortalPacket portal;
};

/// The player's guild. Received as 0x208D.
struct Information {
  int32 guilduuid{};
  std::string guildname;
  std::string notice;
  int8 assignmentFlag{};  // 1 while a new master is to be named
};

/// A member gets another rank. Sent as 0x208A.
struct ChangeAuthorityPacket {
  int32 targetuuid{};
  int8 authority{};  // MemberPacket::GuildAuthority
};

/// What else than the rank allows the player (0x20BB) or a member (0x20BC) may do.
struct ResGuildExtendAuthorityPacket {
  enum EXTEND_AUTHORITY {
    SET_PORTAL = 1,
    STORAGE = 2,
    GUILD_INVITATION = 4,
    CHANGE_AUTHORITY_SUBMASTER = 8,
    RECRUITMENT = 16,
    SCOUT = 32,
    MAX = 63,
  };

  int32 flag{};  // EXTEND_AUTHORITY
  int32 avatarUuid{};
};

/// A member may do more, or less, than the rank allows. Sent as 0x20B9.
struct SetGuildExtendAuthorityPacket {
  int32 guildUuid{};
  int32 memberUuid{};
  int32 flag{};  // ResGuildExtendAuthorityPacket::EXTEND_AUTHORITY
};

/// A guild invites the player. Received as 0x2086.
struct GuildRequestPacketRes {
  int32 guilduuid{};
  int32 avataruuid{};
  std::string guildname;
};

/// A guild invites the player, with the color of its name. Received as 0x20A3.
struct GuildNewRequestPacketRes {
  int32 guilduuid{};
  int32 avataruuid{};
  std::string guildname;
  int32 guildnamecolor{};  // 0xRRGGBB
};

/// A guild gets another name. Received as 0x20A0; sent as 0x209F. Received in lists as 0x20F2.
struct GuildRenamePacket {
  int32 guilduuid{};
  std::string guild_new_name;
  std::string guild_old_name;
  std::string rename_mail;
  int32 guildRenameColor{};  // 0xRRGGBB
};

struct GuildNewNamePacket {
  std::string guild_new_name;
  std::string guild_old_name;
  std::string rename_mail;
  int32 guildRenameColor{};
};

struct GuildNameColorPacket {
  int32 guildRenameColor{};
};

struct GuildNameColorPacketRes {
  std::vector<GuildNameColorPacket> array;
};

}  // namespace morva
