// The guild: its members, ranks, skills and notices.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_GuildCreate{0x2080, kOneAtATime};
constexpr PacketIdToClient PI_GuildDissolution{0x2081, kSettled};
constexpr PacketIdToClient PI_GuildRemove{0x2082, kSettled};
constexpr PacketIdToClient PI_GuildKick{0x2083, kOneAtATime};
constexpr PacketIdToClient PI_GuildList{0x2084, kAnswered};
constexpr PacketIdToClient PI_GuildInvite{0x2085, kAnswered};
constexpr PacketIdToClient PI_GuildRequest{0x2086, kAnswered};
constexpr PacketIdToClient PI_GuildJoin{0x2087, kSettled};
constexpr PacketIdToClient PI_GuildNotJoin{0x2088, kAnswered};
constexpr PacketIdToClient PI_GuildAbstention{0x2089, kAnswered};
constexpr PacketIdToClient PI_GuildChangeAuthority{0x208A, kSettled};
constexpr PacketIdToClient PI_GuildPromote{0x208B, kSettled};
constexpr PacketIdToClient PI_GuildAssignment{0x208C, kOneAtATime};
constexpr PacketIdToClient PI_GuildInfomation{0x208D, kAnswered};
constexpr PacketIdToClient PI_GuildWriteNotice{0x208E, kAnswered};
constexpr PacketIdToClient PI_GuildLaterJoin{0x208F, kAnswered};
constexpr PacketIdToClient PI_GuildData{0x2090, kAnswered};
constexpr PacketIdToClient PI_GuildSkillUp{0x2091, kSettled};
constexpr PacketIdToClient PI_GuildSkillReset{0x2092, kUnanswered};
constexpr PacketIdToClient PI_GuildSetPortal{0x2093, kSettled};
constexpr PacketIdToClient PI_GuildUsePortal{0x2094, kSettled};
constexpr PacketIdToClient PI_GuildDistrubute{0x2095, kSettled};
constexpr PacketIdToClient PI_GuildPortal{0x209A, kAnswered};
constexpr PacketIdToClient PI_GuildExp{0x209B, kAnswered};
constexpr PacketIdToClient PI_GuildSetAuthority{0x209E, kUnanswered};
constexpr PacketIdToClient PI_GuildRename{0x209F, kOneAtATime};
constexpr PacketIdToClient PI_GuildRenameData{0x20A0, kAnswered};
constexpr PacketIdToClient PI_GuildDissolutionNew{0x20A1, kUnanswered};
constexpr PacketIdToClient PI_GuildNameColorList{0x20A2, kUnanswered};
constexpr PacketIdToClient PI_NewGuildRequest{0x20A3, kAnswered};
constexpr PacketIdToClient PI_GuildInviteNew{0x20A4, kUnanswered};
constexpr PacketIdToClient PI_GuildNoticeAddMember{0x20B0, kAnswered};
constexpr PacketIdToClient PI_GuildNoticeEraseMember{0x20B1, kAnswered};
constexpr PacketIdToClient PI_GuildNoticeCleanMember{0x20B2, kAnswered};
constexpr PacketIdToClient PI_GuildNoticeCreate{0x20B3, kUnanswered};
constexpr PacketIdToClient PI_GuildNoticeChangeMember{0x20B4, kAnswered};
constexpr PacketIdToClient PI_SetGuildExtendAuthority{0x20B9, kUnanswered};
constexpr PacketIdToClient PI_GetMyExtendAuthority{0x20BB, kAnswered};
constexpr PacketIdToClient PI_GetMemberExtendAuthority{0x20BC, kAnswered};

/// Why the server refuses what a guild or a member asks for.
struct GuildError {
  enum ERR {
    ERR_Success = 0,
    ERR_Authority = 1,
    ERR_NotMember = 2,
    ERR_OtherMember = 3,
    ERR_NotJoin = 4,
    ERR_SameName = 5,
    ERR_Member = 6,
    ERR_LostAvatar = 7,
    ERR_FullMember = 8,
    ERR_BlackList = 9,
    ERR_SkillPoint = 10,
    ERR_SkillLevel = 11,
    ERR_Needless = 13,
    ERR_GuildLevel = 14,
    ERR_StorageOpen = 15,
    ERR_Distribute = 16,
    ERR_Rezuv = 17,
    ERR_Portal = 18,
    ERR_OtherError = 99,
  };
};

/// A guild; the id tells which. Sent as 0x20D0, 0x20E4, 0x20E6, 0x20E7, 0x20E9. Sent in
/// lists as 0x20F2.
struct UuidPacket {
  int32 guilduuid{};
};

/// The player founds a guild. Sent.
struct CreatePacket {
  static constexpr auto id = PI_GuildCreate;
  std::string guildname;
};

/// The player dissolves the guild. Sent.
struct DissoluitonPacket {
  static constexpr auto id = PI_GuildDissolutionNew;
  std::string dissolutionMailBody;
};

/// The guild's new notice. Sent.
struct NoticePacket {
  static constexpr auto id = PI_GuildWriteNotice;
  std::string notice;
};

/// A member of the guild. Received.
struct MemberPacket {
  static constexpr auto id = PI_GuildNoticeAddMember;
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

/// All members of the guild. Received.
struct MemberListPacket {
  static constexpr auto id = PI_GuildList;
  std::vector<MemberPacket> array;
};

/// A member has another level or job. Received.
struct MemberUpdatePacket {
  static constexpr auto id = PI_GuildNoticeChangeMember;
  int32 avataruuid{};
  int16 level{};
  int16 job{};
};

struct MemberUpdatePacketVec {
  std::vector<MemberUpdatePacket> array;
};

/// How far the guild is. Received.
struct GuildExpPacket {
  static constexpr auto id = PI_GuildExp;
  int32 level{};
  int32 exp{};
};

/// The guild's skills; sent, the levels to reach. Sent.
struct GuildSkillPacket {
  static constexpr auto id = PI_GuildSkillUp;
  int32 tactice{};
  int32 gathering{};
  int32 distribute{};
  int32 strage{};
};

/// Where the guild's portal leads. Received.
struct GuildPortalPacket {
  static constexpr auto id = PI_GuildPortal;
  int32 areaid{};
  int32 x{};
  int32 z{};
};

/// How far the guild is, and its skills. Received.
struct GuildStatePacket {
  static constexpr auto id = PI_GuildData;
  GuildExpPacket state;
  GuildSkillPacket skill;
};

struct GuildAllSkillPacket {
  int32 guilduuid{};
  GuildExpPacket exp;
  GuildSkillPacket skill;
  GuildPortalPacket portal;
};

/// The player's guild. Received.
struct Information {
  static constexpr auto id = PI_GuildInfomation;
  int32 guilduuid{};
  std::string guildname;
  std::string notice;
  int8 assignmentFlag{};  // 1 while a new master is to be named
};

/// A member gets another rank. Sent.
struct ChangeAuthorityPacket {
  static constexpr auto id = PI_GuildChangeAuthority;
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

/// A member may do more, or less, than the rank allows. Sent.
struct SetGuildExtendAuthorityPacket {
  static constexpr auto id = PI_SetGuildExtendAuthority;
  int32 guildUuid{};
  int32 memberUuid{};
  int32 flag{};  // ResGuildExtendAuthorityPacket::EXTEND_AUTHORITY
};

/// A guild invites the player. Received.
struct GuildRequestPacketRes {
  static constexpr auto id = PI_GuildRequest;
  int32 guilduuid{};
  int32 avataruuid{};
  std::string guildname;
};

/// A guild invites the player, with the color of its name. Received.
struct GuildNewRequestPacketRes {
  static constexpr auto id = PI_NewGuildRequest;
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
