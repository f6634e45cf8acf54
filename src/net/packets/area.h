// Going to another area, and the areas that a party makes for itself alone.
#pragma once
#include <array>

#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_ChangeArea{0x0110, kAnswered};
constexpr PacketIdToClient PI_EscapeFromNoEntry{0x0112, kUnanswered};
constexpr PacketIdToClient PI_PartyOnly{0x0113, kUnanswered};
constexpr PacketIdToClient PI_ChangePartyOnlyArea{0x0114, kUnanswered};
constexpr PacketIdToClient PI_CreatePartyOnlyArea{0xB500, kUnanswered};
constexpr PacketIdToClient PI_RequestOriginalAreaID{0xB501, kAnswered};
constexpr PacketIdToClient PI_RequestPartyOnlyAreaInfo{0xB502, kAnswered};
constexpr PacketIdToClient PI_ChangeAreaAddPosition{0xB503, kAnswered};
constexpr PacketIdToClient PI_PartyOnlyAreaBonusJob{0xB504, kAnswered};
constexpr PacketIdToClient PI_ForceChangeArea{0xB505, kAnswered};
constexpr PacketIdToClient PI_CreatePartyOnlyAreaRes{0xB506, kAnswered};
constexpr PacketIdToClient PI_PartyOnlyAreaNotice{0xB507, kAnswered};
constexpr PacketIdToClient PI_RequestReturnAreaID{0xB508, kAnswered};
constexpr PacketIdToClient PI_BonusJobRemainingTime{0xB509, kAnswered};
constexpr PacketIdToClient PI_ClientOnlyChangeAreaPacket{0xB50A, kAnswered};

/// Sent.
struct ChangeAreaPacket {
  static constexpr auto id = PI_ChangeArea;
  int32 nextarea{};
  int32 x{};  // in 1/256
  int32 z{};
};

/// Received.
struct ChangeAreaPacketRes {
  static constexpr auto id = PI_ChangeArea;
  enum RESULT { SUCCESS = 0, FAILED = 1, CLOSED = 2 };

  ResultPacket result;
  int32 nextarea{};
};

/// Received as 0xB503, 0xB505.
struct ChangeAreaPacketResAddPosition {
  ChangeAreaPacketRes result;
  int32 x{};  // whole units
  int32 z{};
};

/// The client changes the area by itself. Received.
struct ClientOnlyChangeAreaPacket {
  static constexpr auto id = PI_ClientOnlyChangeAreaPacket;
  int32 areaID{};
  int32 x{};
  int32 z{};
};

/// Sent.
struct ChangePartyOnlyAreaPacket {
  static constexpr auto id = PI_ChangePartyOnlyArea;
  int32 nextarea{};
  int32 x{};  // in 1/256
  int32 z{};
  int32 retAreaID{};  // the area to return to
};

/// Whether the player sees only the own party. Sent.
struct PartyOnlyPacket {
  static constexpr auto id = PI_PartyOnly;
  int32 flag{};
};

/// Sent as 0xB500 to make such an area, received as 0xB501.
struct PartyOnlyAreaIDPacket {
  int32 areaID{};
};

/// Received.
struct PartyOnlyAreaNoticePacket {
  static constexpr auto id = PI_PartyOnlyAreaNotice;
  enum NOTICE_TYPE { CREATE = 1, TIME_DISABLE = 2, KICK = 3, OVER_WRITE_DISABLE = 4 };

  int16 noticeType{};
};

/// Received.
struct BonusJobRemainingTimePacket {
  static constexpr auto id = PI_BonusJobRemainingTime;
  int32 seconds{};
};

struct PartyOnlyAreaAdmissionJobPacket {
  int16 job{};
};

/// Where the party returns to. Received.
struct PartyOnlyReturnAreaIDPacket {
  static constexpr auto id = PI_RequestReturnAreaID;
  int32 areaID{};
  int32 x{};
  int32 z{};
};

/// Received.
struct PartyOnlyAreaInfomationPacket {
  static constexpr auto id = PI_RequestPartyOnlyAreaInfo;
  int32 areaID{};
  int32 remainingTime{};  // tenths of a second
  int32 expBonus{};       // percent
  int32 dropBonus{};      // percent
  int32 createTime{};
  int32 ownerUuid{};
};

/// The jobs that earn a bonus there. Received.
struct GetPartyOnlyAreaBonusJobPacket {
  static constexpr auto id = PI_PartyOnlyAreaBonusJob;
  std::array<int16, 9> jobs{};
};

struct PartyOnlyAreaJobCountPacket {
  int32 count{};
  int16 job{};
};

struct PartyOnlyAreaJobCountArrayPacket {
  std::vector<PartyOnlyAreaJobCountPacket> array;
};

struct PartyOnlyAreaCreateTimePacket {
  std::string time;
  int32 avataruuid{};
};

}  // namespace morva
