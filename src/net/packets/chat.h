// What players say.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_ChatSay{0x1000, kUnanswered};
constexpr PacketIdToClient PI_ChatShout{0x1001, kUnanswered};
constexpr PacketIdToClient PI_ChatParty{0x1002, kUnanswered};
constexpr PacketIdToClient PI_ChatGuild{0x1003, kUnanswered};
constexpr PacketIdToClient PI_ChatTell{0x1004, kUnanswered};
constexpr PacketIdToClient PI_ChatTrade{0x1005, kUnanswered};
constexpr PacketIdToClient PI_ChatGroup{0x1006, kUnanswered};
constexpr PacketIdToClient PI_VoiceSay{0x1010, kAnswered};
constexpr PacketIdToClient PI_VoiceShout{0x1011, kAnswered};
constexpr PacketIdToClient PI_VoiceParty{0x1012, kAnswered};
constexpr PacketIdToClient PI_VoiceGuild{0x1013, kAnswered};
constexpr PacketIdToClient PI_VoiceTell{0x1014, kAnswered};
constexpr PacketIdToClient PI_VoiceTrade{0x1015, kAnswered};
constexpr PacketIdToClient PI_VoiceGM{0x1016, kAnswered};
constexpr PacketIdToClient PI_VoiceGroup{0x1017, kAnswered};
constexpr PacketIdToClient PI_ChatHistory{0x1100, kAnswered};
constexpr PacketIdToClient PI_NoticeChatLog{0xFFF8, kAnswered};

/// The player says something. Sent as 0x1000, 0x1001, 0x1002, 0x1003, 0x1005, 0x1006.
struct ChatPacket {
  std::string message;
};

/// The player whispers to somebody. Sent.
struct ChatUuidPacket {
  static constexpr auto id = PI_ChatTell;
  int32 targetuuid{};
  std::string message;
};

/// Somebody says something. Received as 0x1010, 0x1011, 0x1012, 0x1013, 0x1014, 0x1015, 0x1016,
/// 0x1017.
struct VoicePacket {
  int32 uuid{};
  std::string name;
  std::string message;
};

struct ChatHistoryPacket {
  enum eChatType { Party = 1, Group = 2, Guild = 3 };

  int16 type{};  // eChatType
};

/// What was said before the player came. Received.
struct ChatHistoryPacketRes {
  static constexpr auto id = PI_ChatHistory;
  std::vector<VoicePacket> array;
};

/// A notice to all players.
struct NoticeChatLogPacket {
  std::string notice;
  std::string endTime;
};

/// The notices to all players, with their ends. Received.
struct NoticeChatLogPacketArray {
  static constexpr auto id = PI_NoticeChatLog;
  std::vector<NoticeChatLogPacket> array;
};

}  // namespace morva
