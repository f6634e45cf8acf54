#include "net/requests/login.h"

#include "net/ask.h"
#include "net/packets/login.h"
#include "state/customer.h"

namespace morva {

using enum eConnection;

Task<std::shared_ptr<ServerListPacketRes>> RequestServerListAsync(CancelToken token) {
  auto list = co_await ask<ServerListPacketRes>(LCPI_ServerList, kOrLinkEnds, token);
  if (!list) co_return nullptr;
  clientSocket().serverList = list.record;
  clientSocket().Disconnect();
  co_return list.record;
}

Task<bool> RequestServerEnvironmentAsync(CancelToken token) {
  auto values = co_await ask<EnvironmentValuePacketRes>(PI_EnvironmentValue, kOrLinkEnds, token);
  if (!values) co_return false;
  clientSocket().environment = values->array;
  clientSocket().ConnectStatus = Environment;
  co_return true;
}

Task<bool> RequestCustomerLoginAsync(std::string googleID, std::string quilmarToken,
                                     CancelToken token) {
  LoginCustomeriPhonePacket account{.auth = quilmarToken, .gcid = googleID};
  auto answer = co_await ask<LoginCustomerPacketRes>(account, kOrLinkEnds, token);
  if (!answer) co_return false;
  const auto result = answer->result.result;
  clientSocket().ConnectStatus = result == 0 ? Authenticate
                                 : result == LoginCustomerPacketRes::ERROR_SERVER_STOP
                                     ? ServerStop
                                     : AuthenticateFail;
  co_return result == 0;
}

Task<bool> SendLoginRequest(int32 avatarUuid, CancelToken token) {
  constexpr Patience kToEnter{30, Patience::EndsLink};
  auto& socket = clientSocket();
  if (!socket.IsReadySendPacket() || socket.ConnectStatus == LoginWait) co_return false;
  customer().Init();
  customer().loginAvatarUuid = avatarUuid;
  socket.ConnectStatus = LoginWait;
  co_return co_await ask<LoginRequestPacketRes>(LoginRequestPacket{avatarUuid}, kToEnter, token) &&
      clientSocket().ConnectStatus == Login;
}

}  // namespace morva
