// Friends, blocked players, and who of them is there.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_PlayerOnlineStatus{0x0137, kAnswered};
constexpr PacketIdToClient PI_UpdatePlayerOnlineStatus{0x0138, kAnswered};
constexpr PacketIdToClient PI_MultiPlayerOnlineStatus{0x0139, kAnswered};
constexpr PacketIdToClient PI_VicinagePlayerOnlineStatus{0x013A, kAnswered};
constexpr PacketIdToClient PI_FriendJoin{0x2031, kSettled};
constexpr PacketIdToClient PI_FriendRemove{0x2033, kSettled};
constexpr PacketIdToClient PI_FriendList{0x2035, kAnswered};
constexpr PacketIdToClient PI_FriendInvite{0x2036, kSettled};
constexpr PacketIdToClient PI_FriendAddMember{0x2037, kAnswered};
constexpr PacketIdToClient PI_FriendRequest{0x2038, kAnswered};
constexpr PacketIdToClient PI_FriendNotJoin{0x2039, kUnanswered};
constexpr PacketIdToClient PI_FriendAbstention{0x203A, kAnswered};
constexpr PacketIdToClient PI_FriendLaterJoin{0x203B, kAnswered};
constexpr PacketIdToClient PI_OnlineStatus{0x20F0, kAnswered};
constexpr PacketIdToClient PI_OnlineStatusForFriends{0x20F3, kAnswered};
constexpr PacketIdToClient PI_OnlineStatusForGuild{0x20F4, kAnswered};
constexpr PacketIdToClient PI_BlackListList{0x3300, kAnswered};
constexpr PacketIdToClient PI_BlackListAdd{0x3301, kSettled};
constexpr PacketIdToClient PI_BlackListErase{0x3302, kAnswered};
constexpr PacketIdToClient PI_BlackListFull{0x3303, kAnswered};
constexpr PacketIdToClient PI_BlackListUpdateRequest{0x3304, kAnswered};
constexpr PacketIdToClient PI_CustomerBlackListAdd{0x3305, kSettled};
constexpr PacketIdToClient PI_CustomerBlackListErase{0x3306, kSettled};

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
