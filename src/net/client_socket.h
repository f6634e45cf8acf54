// The client's link to the servers: to the login server, then to the game server of a world.
#pragma once
#include <string>
#include <vector>

#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"
#include "net/packets/basic.h"
#include "net/tcp_connection.h"

namespace morva {

struct ServerListPacketRes;

enum class eConnection {
  Non,
  Connect,
  Environment,
  Authenticate,
  AuthenticateWait,
  AuthenticateFail,
  ServerStop,
  Login,
  LoginWait,
  LoginFail,
  LogionDouble,
  LoginUnknown,
  AvatatCreate,
  AvatarCreateFail,
  Disconnect,
  Error,
  Failed,
};

class ClientSocket : public Singleton<ClientSocket> {
 public:
  enum SERVER : int32 { LOGIN_SERVER = 0, GAME_SERVER = 1 };

  /// Does nothing, and gives true, while a link serves already. A later call or Disconnect
  /// overtakes one that is still connecting, which then gives false.
  Task<bool> startConnectServer(std::string host, int32 port, int32 server);
  void Disconnect();
  void SetError();  // the scene gives up on the link

  /// False when there is no link; the record then isn't sent.
  template <class Record>
  bool SendPacket(uint16 id, const Record& record) {
    if (!IsReadySendPacket()) return false;
    Tcp().SendPacket(id, record);
    return true;
  }
  bool SendZeroPacket(uint16 id) { return SendPacket(id, ZeroPacket{}); }
  bool IsReadySendPacket() const;

  eConnection ConnectStatus = eConnection::Non;
  const std::string& ServerIP() const { return _host; }
  int32 ServerPort() const { return _port; }
  TcpConnection& Tcp() { return _server == GAME_SERVER ? _game : _login; }

  // What the servers have told about themselves
  std::shared_ptr<ServerListPacketRes> serverList;
  std::vector<int32> environment;
  std::string noticeMessage;

 protected:
  void onCreate() override;
  void onLateStep() override { Tcp().flush(); }  // all that the frame had to say
  void onDestroy() override {
    _reading.clear();
    Disconnect();
  }

 private:
  /// Reads what has come, once in a frame.
  void Update();
  void close(eConnection status);

  std::string _host;
  int32 _port = 0;
  int32 _server = LOGIN_SERVER;
  uint32 _attempts = 0;  // to connect; only the last one counts
  Subscriptions _reading;
  TcpConnection _login{loginProtocol}, _game{gameProtocol};
  MEMBERS(ClientSocket, Singleton<ClientSocket>)
};

/// The one that the running game uses.
ClientSocket& clientSocket();

}  // namespace morva
