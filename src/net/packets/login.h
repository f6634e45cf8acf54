// From the world list into the world.
#pragma once
#include "net/packets/basic.h"

namespace morva {

/// One world. An item of the world list.
struct ServerInfomationPacket {
  int16 index{};  // the player sees the list in this order
  std::string servername;
  std::string hostname;
  uint16 port{};
  int16 loginnum{};
  int16 status{};
};

/// All worlds. Received from the login server.
struct ServerListPacketRes {
  static constexpr auto id = LCPI_ServerList;
  ResultPacket result;
  std::vector<ServerInfomationPacket> array;
};

/// Received from the login server, at any time.
struct ServerNoticePacketRes {
  static constexpr auto id = LCPI_ServerNotice;
  std::string mes;
};

struct LoginPopulationPacketRes {
  int32 number{};
};

/// What the game server has set for all. Received.
struct EnvironmentValuePacketRes {
  static constexpr auto id = PI_EnvironmentValue;
  std::vector<int32> array;
};

/// The account comes in. Sent.
struct LoginCustomeriPhonePacket {
  static constexpr auto id = PI_LoginCustomer;
  Secret<std::string> auth;
  Secret<std::string> gcid;
};

struct LoginCustomerPacket {
  Secret<std::string> auth;
  Secret<std::string> googleid;
};

struct LoginCustomerChinaPacket {
  Secret<std::string> auth;
  Secret<std::string> googleid;
  int32 prtchid{};
  int8 platform{};
};

struct LoginCustomerTestPacket {
  int32 customerUuid{};
};

/// Received.
struct LoginCustomerPacketRes {
  static constexpr auto id = PI_LoginCustomer;
  enum eAuthResult { ERROR_AUTH_FAILED = 1, ERROR_SERVER_STOP = 2 };

  ResultPacket result;
};

/// The chosen character enters the world. Sent.
struct LoginRequestPacket {
  static constexpr auto id = PI_LoginRequest;
  int32 avatarUuid{};
};

/// Received.
struct LoginRequestPacketRes {
  static constexpr auto id = PI_LoginRequest;
  enum eLoginResult { LOGIN_OK = 0, LOGIN_NG = 1, DOUBLELOGIN = 2 };

  ResultPacket result;  // any other value is an unknown failure
};

}  // namespace morva
