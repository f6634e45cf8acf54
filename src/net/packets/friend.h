// Friends, blocked players, and who of them is there.
#pragma once
#include "net/packets/basic.h"

namespace morva {

/// A player; the id tells which. Received as 0x0203, 0x200A, 0x2011, 0x2038, 0x203A; sent as
/// 0x2003, 0x2007, 0x2031, 0x2033, 0x2036, 0x2039, 0x203B, 0x2200, 0x2201, 0xFF04. Received in
/// lists as 0x3303.
struct PlayerUuidPacket {
  int32 playeruuid{};
};

/// A blocked player. Received in lists as 0x3300.
struct PlayerUuidNamePacket {
  int32 playeruuid{};
  std::string name;
};

/// The answer to the player's answer to an invitation. Received as 0x2031, 0x203B.
struct FriendInvitePacketRes {
  enum eResult { ERR_SUCCESS = 0, ERR_FAILURE = 1, ERR_BLACKLIST = 2, ERR_ALREADY = 3 };

  ResultPacket result;
};

/// A friend or guild member comes or goes. Received as 0x20F0, 0x20F3, 0x20F4.
struct OnlineStatusPacketRes {
  enum eOnline { ST_LOGOUT = 0, ST_LOGIN = 1, ST_LOGIN_OTHERSERVER = 2 };

  int32 avatarUuid{};
  int8 status{};  // eOnline
};

/// What a character is up to. Received as 0x0137, 0x0138; sent as 0x0138. Received in lists as
/// 0x0139, 0x013A.
struct PlayerOnlineStatusPacket {
  int32 avatarUuid{};
  int16 online_status{};  // id of its text
};

/// Asks what these are up to. Sent.
struct RequestMultiPlayerOnilneStatusPacket {
  static constexpr auto id = PI_MultiPlayerOnlineStatus;
  std::vector<int32> uuid_list;
};

}  // namespace morva
