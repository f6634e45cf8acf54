// Guilds look for players, and players for guilds.
#pragma once
#include <string_view>

#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_RecruitGuildInformation{0x20D0, kAnswered};
constexpr PacketIdToClient PI_RecruitGuildOn{0x20D1, kAnswered};
constexpr PacketIdToClient PI_RecruitGuildOnLock{0x20D2, kAnswered};
constexpr PacketIdToClient PI_RecruitSearchUser{0x20D3, kAnswered};
constexpr PacketIdToClient PI_RecruitGuildScout{0x20D4, kSettled};
constexpr PacketIdToClient PI_RecruitGuildListApply{0x20D5, kAnswered};
constexpr PacketIdToClient PI_RecruitGuildAcceptApply{0x20D6, kSettled};
constexpr PacketIdToClient PI_RecruitGuildRejectApply{0x20D7, kSettled};
constexpr PacketIdToClient PI_RecruitGuildListScout{0x20D8, kAnswered};
constexpr PacketIdToClient PI_RecruitGuildCancelScout{0x20D9, kSettled};
constexpr PacketIdToClient PI_RecruitUserProfile{0x20E0, kAnswered};
constexpr PacketIdToClient PI_RecruitUserOn{0x20E1, kAnswered};
constexpr PacketIdToClient PI_RecruitSearchGuild{0x20E3, kAnswered};
constexpr PacketIdToClient PI_RecruitUserApply{0x20E4, kSettled};
constexpr PacketIdToClient PI_RecruitUserListScout{0x20E5, kAnswered};
constexpr PacketIdToClient PI_RecruitUserAcceptScout{0x20E6, kSettled};
constexpr PacketIdToClient PI_RecruitUserRejectScout{0x20E7, kSettled};
constexpr PacketIdToClient PI_RecruitUserListApply{0x20E8, kAnswered};
constexpr PacketIdToClient PI_RecruitUserCancelApply{0x20E9, kSettled};
constexpr PacketIdToClient PI_RecruitSearchGuildAppend{0x20F1, kAnswered};
constexpr PacketIdToClient PI_RecruitSearchGuildNameColor{0x20F2, kAnswered};

/// A guild that looks for players. Received as 0x20D0, 0x20D2.
struct GuildRecruitInformation {
  int32 guilduuid{};
  int8 activeTimeCode{};  // when they play: 0 any time, 1 morning, 2 noon, 3 night, 4 late night
  int8 playPolicyCode{};  // how they play, 0 to 6
  int16 guildLevel{};
  std::string freeMessage;
  int8 isPublish{};
};

/// A player who looks for a guild. Received.
struct PlayerProfilePacket {
  static constexpr auto id = PI_RecruitUserProfile;
  int32 avataruuid{};
  int8 activeTimeCode{};
  int8 playPolicyCode{};
  int16 playerLevel{};
  int16 jobs{};
  int8 gender{};
  std::string freeMessage;
  int8 isGuildRecruitWait{};
};

/// The guild's own entry. Sent.
struct RecruitGuildOnPacket {
  static constexpr auto id = PI_RecruitGuildOn;
  int8 activeTimeCode{};
  int8 playPolicyCode{};
  std::string freeMessage;
  int8 isPublish{};
};

/// The player's own entry. Sent.
struct RecruitUserOnPacket {
  static constexpr auto id = PI_RecruitUserOn;
  int8 activeTimeCode{};
  int8 playPolicyCode{};
  std::string freeMessage;
  int8 isGuildRecruitWait{};
};

/// Looks for guilds. A code of -1 is any. Sent.
struct RecruitSearchGuildPacket {
  static constexpr auto id = PI_RecruitSearchGuild;
  int8 activeTimeCode{};
  int8 playPolicyCode{};
  int16 guildLevelMin{};
  int16 guildLevelMax{};
};

/// Looks for guilds by more. Sent.
struct RecruitSearchGuildAppendPacket {
  static constexpr auto id = PI_RecruitSearchGuildAppend;
  int8 activeTimeCode{};
  int8 playPolicyCode{};
  int16 guildLevelMin{};
  int16 guildLevelMax{};
  std::string guildName;  // guildNamePattern()
  int32 guildUuid{};      // 0 is any
  int8 isPublish{};
};

/// Looks for players. A code of -1 is any. Sent.
struct RecruitSearchUserPacket {
  static constexpr auto id = PI_RecruitSearchUser;
  int8 activeTimeCode{};
  int8 playPolicyCode{};
  int16 playerLevelMin{};
  int16 playerLevelMax{};
  int16 jobs{};
};

/// A player found, or one who asked or was asked. Received in lists as 0x20D3, 0x20D5, 0x20D8.
struct RecruitSearchUserItem {
  int32 avataruuid{};
  std::string name;
  int8 activeTimeCode{};
  int8 playPolicyCode{};
  int16 playerLevel{};
  int16 jobs{};
  int8 gender{};
  std::string freeMessage;
};

/// A guild found. Received in lists as 0x20E3, 0x20F1.
struct RecruitSearchGuildItem {
  int32 guilduuid{};
  std::string guildname;
  int8 activeTimeCode{};
  int8 playPolicyCode{};
  int16 guildLevel{};
  std::string freeMessage;
  int16 memberCount{};
};

/// The guilds that want the player. Received.
struct RecruitUserListScoutPacketRes {
  static constexpr auto id = PI_RecruitUserListScout;
  std::vector<RecruitSearchGuildItem> array;
};

/// The guilds that the player asked. Received.
struct RecruitUserListApplyPacketRes {
  static constexpr auto id = PI_RecruitUserListApply;
  std::vector<RecruitSearchGuildItem> array;
};

struct RecruitGuildOnLockPacket {
  int32 value{};
};

/// What the server looks for when the player types a guild's name: `%` stands for anything, and
/// what the player types stands for itself.
std::string guildNamePattern(std::string_view word, bool exact);

}  // namespace morva
