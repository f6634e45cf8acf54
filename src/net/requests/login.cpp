/*
 * Leads the player from the list of worlds to a character in play, in coroutines that wait for the
 * server's answer. Progress is shared through the client socket, which keeps the worlds, the
 * environment values and ConnectStatus. Entering with a character also starts the customer's state
 * anew, and carries some of it over when the same character comes back.
 */
#include "net/requests/login.h"

#include "engine/settings/settings.h"
#include "foundation/setting.h"
#include "net/ask.h"
#include "net/packets/login.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/group.h"
#include "state/message.h"
#include "state/party.h"
#include "state/settings/feature_config.h"

namespace morva {

using enum eConnection;

namespace {

/// While the English game is on trial, its players see no worlds but those of the trial. Islands
/// belong to all.
bool isOpenToPlayer(const ServerInfomationPacket& world) {
  const bool isOnTrial =
      featureConfig().iOSEnglishBeta == 1 && Setting::GetAppLanguage() == Setting::LANGUAGE_ENGLISH;
  // Any part of the name will do, but case counts: "island 2" is let through, "Island 2" is not.
  const auto isNamed = [&](const std::string& part) {
    return world.servername.find(part) != std::string::npos;
  };
  return !isOnTrial || isNamed(settings().text("BETA_WORLD_NAME")) || isNamed("island");
}

}  // namespace

Task<std::shared_ptr<ServerListPacketRes>> RequestServerListAsync(CancelToken token) {
  auto list = co_await ask<ServerListPacketRes>(LCPI_ServerList, kOrLinkEnds, token);
  if (!list) co_return nullptr;
  // Filtered in place before it is shared, so the socket and the caller hold the same shortened
  // list.
  std::erase_if(list.record->array, std::not_fn(isOpenToPlayer));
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
  // Set only once there is an answer; silence leaves the state as it was.
  clientSocket().ConnectStatus = result == 0 ? Authenticate
                                 : result == LoginCustomerPacketRes::ERROR_SERVER_STOP
                                     ? ServerStop
                                     : AuthenticateFail;
  co_return result == 0;
}

Task<bool> SendLoginRequest(int32 avatarUuid, CancelToken token) {
  constexpr Patience kToEnter{30, Patience::EndsLink};
  auto& socket = clientSocket();
  // Has to stand before Init(), or a second call during a login would wipe the state that the
  // first one waits with.
  if (!socket.IsReadySendPacket() || socket.ConnectStatus == LoginWait) co_return false;
  auto& log = customer().part<ChatLog>().lines;
  auto said = std::exchange(log, {});  // since the link was lost, of what had been asked before
  const auto& room = customer().part<ChatRoom>();
  // In room 12 when the link breaks, missed becomes 12 below. If that login fails and the player
  // is in no room, the next try reads the 12 again.
  const int32 lastRoom = room.isIn() ? room.about.groupuuid : room.missed;
  const auto& party = customer().part<Party>();
  const bool wasInParty = !party.members.empty() || party.isMissed;  // since a login that failed
  customer().Init();
  // Needs the former character's id, so loginAvatarUuid is overwritten only afterwards.
  if (avatarUuid == customer().loginAvatarUuid) {
    log = std::move(said);
    customer().part<Party>().isMissed = wasInParty;
    customer().part<ChatRoom>().missed = lastRoom;
  } else
    customer().part<ServerMessageManager>().messages.clear();  // another character's gains
  customer().loginAvatarUuid = avatarUuid;
  socket.ConnectStatus = LoginWait;
  // An answer alone is not enough: the state must also have gone from LoginWait to Login by then.
  co_return co_await ask<LoginRequestPacketRes>(LoginRequestPacket{avatarUuid}, kToEnter, token) &&
      clientSocket().ConnectStatus == Login;
}

}  // namespace morva
