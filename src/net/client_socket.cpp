/*
 * Opens, watches and closes the client's link, and keeps its condition in ConnectStatus. Update
 * runs among the frame's arrivals, reads what has come, and closes a link that is silent too long,
 * broken or shut. Whatever closes the link through `close` also raises `_attempts`; code that has
 * waited or run handlers compares that count to learn whether its link is still the current one.
 */
#include "net/client_socket.h"

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/object/scene.h"
#include "net/packets/login.h"

namespace morva {

using enum eConnection;

namespace {
const auto placedClientSocket = inScenes<ClientSocket>("Initialize");

/// The server has said why nobody comes in. That it hangs up behind it is no news.
bool isRefusal(eConnection status) {
  return status == AuthenticateFail || status == ServerStop || status == LoginFail ||
         status == LogionDouble || status == LoginUnknown;
}
}  // namespace

ClientSocket& clientSocket() { return *ClientSocket::Instance(); }

void ClientSocket::onCreate() {
  Singleton::onCreate();
  object().setPersistent();  // a link outlives the scenes
  arrivals().add(_reading, [this] { Update(); });
}

bool ClientSocket::IsReadySendPacket() const {
  return ConnectStatus != Non && ConnectStatus != eConnection::Disconnect &&
         ConnectStatus != Error && ConnectStatus != Failed;
}

Task<bool> ClientSocket::startConnectServer(std::string host, int32 port, int32 server) {
  // A refused link still counts as ready to send. Without this test, a new try while it is open
  // would give true and never connect again.
  const bool refused = ConnectStatus == ServerStop || ConnectStatus == AuthenticateFail;
  if (IsReadySendPacket() && Tcp().isOpen() && !refused) co_return true;

  Disconnect();
  _host = host, _port = port, _server = server;
  // Read after Disconnect, which raises the count itself. If it was 4 here and is 5 after the
  // wait, another call has taken over, and this one must leave the status and the connection
  // alone.
  const auto attempt = _attempts;
  Socket socket;
  try {
    socket = co_await connectSocket(host, port);
  } catch (const std::exception& error) {
    logError("no connection to {}:{}: {}", host, port, error.what());
  }
  if (attempt != _attempts) co_return false;
  ConnectStatus = socket ? Connect : eConnection::Disconnect;
  if (socket) Tcp().open(std::move(socket));
  co_return Tcp().isOpen();
}

void ClientSocket::Disconnect() { close(Non); }
void ClientSocket::SetError() { close(Error); }

void ClientSocket::close(eConnection status) {
  ++_attempts;
  ConnectStatus = status;
  _login.Close();
  _game.Close();
}

void ClientSocket::Update() {
  if (ConnectStatus == Non || ConnectStatus == Error) return;
  const auto attempt = _attempts;
  const float silence = Tcp().Update(clock().frameSeconds());
  if (attempt != _attempts) return;  // a handler ended the link, or began another
  if (silence > TcpConnection::ErrorTime || Tcp().isError() || !Tcp().isOpen()) {
    if (!isRefusal(ConnectStatus)) ConnectStatus = Error;
    Tcp().Close();
  }
  if (silence > TcpConnection::PingInterval) SendZeroPacket(PI_Ping);
}

}  // namespace morva
