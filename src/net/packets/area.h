// Going to another area, and the areas that a party makes for itself alone.
#pragma once
#include <array>

#include "net/packets/basic.h"

namespace morva {

/// Sent as 0x0110.
struct ChangeAreaPacket {
  int32 nextarea{};
  int32 x{};  // in 1/256
  int32 z{};
};

/// Received as 0x0110.
struct ChangeAreaPacketRes {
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

/// The client changes the area by itself. Received as 0xB50A.
struct ClientOnlyChangeAreaPacket {
  int32 areaID{};
  int32 x{};
  int32 z{};
};

/// Sent as 0x0114.
struct ChangePartyOnlyAreaPacket {
  int32 nextarea{};
  int32 x{};  // in 1/256
  int32 z{};
  int32 retAreaID{};  // the area to return to
};

/// Whether the player sees only the own party. Sent as 0x0113.
struct PartyOnlyPacket {
  int32 flag{};
};

/// Sent as 0xB500 to make such an area, received as 0xB501.
struct PartyOnlyAreaIDPacket {
  int32 areaID{};
};

/// Received as 0xB507.
struct PartyOnlyAreaNoticePacket {
  enum NOTICE_TYPE { CREATE = 1, TIME_DISABLE = 2, KICK = 3, OVER_WRITE_DISABLE = 4 };

  int16 noticeType{};
};

/// Received as 0xB509.
struct BonusJobRemainingTimePacket {
  int32 seconds{};
};

struct PartyOnlyAreaAdmissionJobPacket {
  int16 job{};
};

/// Where the party returns to. Received as 0xB508.
struct PartyOnlyReturnAreaIDPacket {
  int32 areaID{};
  int32 x{};
  int32 z{};
};

/// Received as 0xB502.
struct PartyOnlyAreaInfomationPacket {
  int32 areaID{};
  int32 remainingTime{};  // tenths of a second
  int32 expBonus{};       // percent
  int32 dropBonus{};      // percent
  int32 createTime{};
  int32 ownerUuid{};
};

/// The jobs that earn a bonus there. Received as 0xB504.
struct GetPartyOnlyAreaBonusJobPacket {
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
