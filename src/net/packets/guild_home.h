// The guild's home and its board.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_WarpSavePoint{0x013B, kUnanswered};
constexpr PacketIdToClient PI_GuildBoardList{0x20C0, kAnswered};
constexpr PacketIdToClient PI_GuildBoardUpdate{0x20C1, kAnswered};
constexpr PacketIdToClient PI_GuildBoardUpdateNotice{0x20C2, kAnswered};
constexpr PacketIdToClient PI_GuildBoardTimeStampList{0x20C3, kAnswered};
constexpr PacketIdToClient PI_GuildBoardTimeStampUpdateNotice{0x20C4, kAnswered};
constexpr PacketIdToClient PI_GuildHomeRequest{0x20C5, kAnswered};
constexpr PacketIdToClient PI_GuildHomeEdit{0x20C6, kSettled};

/// Where the home is. Received as 0x20C5; sent as 0x20C6.
struct GuildHomeDataPacket {
  int32 areaID{};  // 0 if there is none
  int32 port{};    // of its server, -1 if there is none
  int32 bgm{};     // its music
};

/// What a member wrote on the board. Received as 0x20C2. Received in lists as 0x20C0.
struct GuildBoardMessage {
  int32 avataruuid{};
  std::string messageBody;
};

/// The player writes on the board. Sent.
struct GuildBoardUpdatePacket {
  static constexpr auto id = PI_GuildBoardUpdate;
  std::string messageBody;
};

/// When a member wrote it. Received as 0x20C4. Received in lists as 0x20C3.
struct GuildBoardTimeStamp {
  int32 avataruuid{};
  std::string timeStamp;
};

struct GuildBoardTimeStampArray {
  std::vector<GuildBoardTimeStamp> array;
};

}  // namespace morva
