// Who is who, what an account may, and what it takes along to another device.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_BanNotice{0x0300, kAnswered};
constexpr PacketIdToClient PI_BanAccept{0x0301, kUnanswered};
constexpr PacketIdToClient PI_LogoutTimer{0x0302, kAnswered};
constexpr PacketIdToClient PI_BotReport{0x0303, kAnswered};
constexpr PacketIdToClient PI_ClientDataSave{0x6001, kAnswered};
constexpr PacketIdToClient PI_ClientDataLoad{0x6002, kAnswered};
constexpr PacketIdToClient PI_MigrationUseCode{0xF010, kAnswered};
constexpr PacketIdToClient PI_MigrationUpdate{0xF011, kAnswered};
constexpr PacketIdToClient PI_MigrationComplete{0xF012, kAnswered};
constexpr PacketIdToClient PI_PersonalName{0xF031, kAnswered};
constexpr PacketIdToClient PI_GetCustomerFromAvatar{0xF033, kAnswered};
constexpr PacketIdToClient PI_PersonalNameIgnoreDeleteAvatar{0xF034, kAnswered};

/// A character, pet or plant; the id tells which. The body of some fifty requests. Received as
/// 0x2089, 0x20B1, 0x2511, 0x2512, 0x4014.
struct AvatarUuidPacket {
  int32 uuid{};
};

/// The owner of a stall. Sent as 0x2412, 0x2420.
struct CustomerUuidPacket {
  int32 customeruuid{};
};

/// Whose character it is. Received.
struct VicinageCustomerUuidPacket {
  static constexpr auto id = PI_GetCustomerFromAvatar;
  int32 customeruuid{};
  int32 avataruuid{};
};

/// A character's name. Received as 0xF031, 0xF034.
struct AvatarNamePacketRes {
  int32 avatarUuid{};
  std::string avatarName;
};

/// A step of the move to another device. Sent as 0xF010, 0xF011, 0xF012.
struct MigrationPacket {
  std::string distribution_code;
  Secret<std::string> migration_code;
};

/// How a step of the move to another device went. Received as 0xF010, 0xF011, 0xF012.
struct MigrationResultPacket {
  ResultPacket result;
  std::string errortext;
};

/// What the client keeps on the server. Received as 0x6002; sent as 0x6001.
struct ClientDataPacket {
  Bytes value;
};

/// What the account may no longer do. Received.
struct BanNoticePacketRes {
  static constexpr auto id = PI_BanNotice;
  enum eBan {
    BAN_LOGIN = 0x1,
    BAN_TRADEABLE = 0x2,
    BAN_CHAT = 0x4,
    BAN_INVISIBLE = 0x8,
    BAN_NON = 0x10,
    BAN_TRADE = 0x20,
    BAN_SHOUT = 0x40,
  };

  int16 bantype{};  // eBan
  int16 banhour{};
};

/// The account will be logged out. Received.
struct LogoutTimerPacketRes {
  static constexpr auto id = PI_LogoutTimer;
  int32 minute{};
};

struct BotReportPacket {
  std::vector<int32> value;
};

}  // namespace morva
