// From the world list into the world.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToLogin LCPI_ServerList{0x0001, kAnswered};
constexpr PacketIdToLogin LCPI_ServerNotice{0x0002, kAnswered};

constexpr PacketIdToClient PI_LoginRequest{0x0001, kAnswered};
constexpr PacketIdToClient PI_PacketVersion{0xF000, kUnanswered};
constexpr PacketIdToClient PI_CreateCustomer{0xFF01, kUnanswered};
constexpr PacketIdToClient PI_LoginCustomer{0xFF02, kAnswered};
constexpr PacketIdToClient PI_ReturnAvatarChoose{0xFF05, kUnanswered};
constexpr PacketIdToClient PI_LoginCustomeriPhone{0xFF06, kUnanswered};
constexpr PacketIdToClient PI_LoginCustomerChina{0xFF07, kUnanswered};
constexpr PacketIdToClient PI_LoginCustomerKorea{0xFF08, kUnanswered};
constexpr PacketIdToClient PI_LoginCustomerTest{0xFF0F, kUnanswered};
constexpr PacketIdToClient PI_ServerNotice{0xFFF0, kUnanswered};
constexpr PacketIdToClient PI_LoginPopulation{0xFFF1, kUnanswered};
constexpr PacketIdToClient PI_ClientInfomation{0xFFF2, kUnanswered};
constexpr PacketIdToClient PI_EnvironmentValue{0xFFF3, kAnswered};
constexpr PacketIdToClient PI_ServerInfomation{0xFFF4, kUnanswered};
constexpr PacketIdToClient PI_Ping{0xFFFF, kAnswered};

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
