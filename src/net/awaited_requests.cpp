// The questions that the way into the world waits on.
#include "engine/base/log.h"
#include "engine/task/waits.h"
#include "net/client_socket.h"
#include "net/packets/account.h"
#include "net/packets/area.h"
#include "net/packets/avatar.h"
#include "net/packets/friend.h"
#include "net/packets/house.h"
#include "net/packets/login.h"
#include "state/avatar.h"
#include "state/client_data.h"
#include "state/customer.h"
#include "state/party_only_area.h"

namespace morva {
namespace {

constexpr double WAIT_ERROR_TIME = 15;  // seconds

// Goes only into the local figure of a new avatar; the request to the server carries `equipnum`
// instead.
constexpr std::array<Little<int32>, 4> kFirstEquip{4001, 1001, 0, 0};

}  // namespace

// Sends the request and waits up to WAIT_ERROR_TIME for an answer under the same id. A token that
// is cancelled beforehand throws and nothing is sent; a cancel during the wait ends it and gives
// null, as silence does, so callers must test the pointer.
template <class Answer, class Request>
Task<std::shared_ptr<Answer>> ClientSocket::ask(uint16 id, Request request, CancelToken token,
                                                Silence silence) {
  token.throwIfCancelled();
  std::shared_ptr<Answer> answer;
  // Set up before the packet goes out. Its handler writes into the local `answer` by reference, so
  // both have to live until the wait is over.
  AwaitedFrame frame(Tcp(), id, [&](ByteView payload) {
    answer = std::make_shared<Answer>(Wire<Answer>::read(payload));
  });
  Tcp().SendPacket(id, request);
  try {
    co_await until([&] { return frame.over(); }, WAIT_ERROR_TIME, token);
  } catch (const Cancelled&) {
  }
  if (!frame.over()) {
    logWarning("no answer to {}", Tcp().nameOf(id));
    if (silence == Silence::EndsLink) ConnectStatus = eConnection::Disconnect;
  }
  co_return answer;
}

// Once the list is here, the link has served: Disconnect puts the status back to Non, so the next
// startConnectServer opens a new one. Without an answer the earlier `serverList` stays.
Task<std::shared_ptr<ServerListPacketRes>> ClientSocket::RequestServerListAsync(CancelToken token) {
  auto list = co_await ask<ServerListPacketRes>(LCPI_ServerList, ZeroPacket{}, token);
  if (list) {
    serverList = list;
    Disconnect();
  }
  co_return list;
}

Task<bool> ClientSocket::RequestServerEnvironmentAsync(CancelToken token) {
  auto values = co_await ask<EnvironmentValuePacketRes>(PI_EnvironmentValue, ZeroPacket{}, token);
  if (!values) co_return false;
  environment = values->array;
  ConnectStatus = eConnection::Environment;
  co_return true;
}

// Result 0 gives Authenticate. ServerStop and AuthenticateFail count as refusals: Update keeps
// them when the server hangs up, and startConnectServer connects anew after them. Without an
// answer none of the three is set.
Task<bool> ClientSocket::RequestCustomerLoginAsync(std::string googleID, std::string quilmarToken,
                                                   CancelToken token) {
  LoginCustomeriPhonePacket account{.auth = quilmarToken, .gcid = googleID};
  auto answer = co_await ask<LoginCustomerPacketRes>(PI_LoginCustomer, account, token);
  if (!answer) co_return false;
  switch (answer->result.result) {
    case 0:
      ConnectStatus = eConnection::Authenticate;
      co_return true;
    case LoginCustomerPacketRes::ERROR_SERVER_STOP:
      ConnectStatus = eConnection::ServerStop;
      co_return false;
    default:
      ConnectStatus = eConnection::AuthenticateFail;
      co_return false;
  }
}

// Silence doesn't end the link here. It marks the data as FAILED, but `kept.data` keeps what it
// held before.
Task<bool> ClientSocket::RequestClientDataBinAsync(CancelToken token) {
  auto data =
      co_await ask<ClientDataPacket>(PI_ClientDataLoad, ZeroPacket{}, token, Silence::IsBorne);
  auto& kept = customer().part<ClientDataBinary>();
  kept.state = data ? ClientDataBinary::DONE : ClientDataBinary::FAILED;
  if (data) kept.data = data;
  co_return bool(data);
}

// `kept.data` must be set before the call, for it is dereferenced. The state is WAITING until the
// answer; silence and a result other than 0 both end in FAILED.
Task<bool> ClientSocket::SendClientDataBinAsync(CancelToken token) {
  token.throwIfCancelled();
  auto& kept = customer().part<ClientDataBinary>();
  kept.state = ClientDataBinary::WAITING;
  auto answer = co_await ask<ResultPacket>(PI_ClientDataSave, *kept.data, token, Silence::IsBorne);
  const bool saved = answer && answer->result == 0;
  kept.state = saved ? ClientDataBinary::DONE : ClientDataBinary::FAILED;
  co_return saved;
}

Task<bool> ClientSocket::CreateAvatarAsync(NewAvatar avatar, CancelToken token) {
  // Must come before Init, so that a call already cancelled leaves the customer as it was.
  token.throwIfCancelled();
  customer().Init();
  auto figure = std::make_shared<PersonaFigure>(PersonaFigure{.name = avatar.name,
                                                              .equip = kFirstEquip,
                                                              .hairType = int16(avatar.hairType),
                                                              .hairColor = int16(avatar.hairColor),
                                                              .gender = int16(avatar.gender),
                                                              .faceType = int16(avatar.faceType),
                                                              .level = 1});
  customer().part<MorvaAvatar>().figure = figure;
  ConnectStatus = eConnection::AvatatCreate;
  // The values in `extend_data` go by position, from hairType first to equipnum last. The face
  // comes before the gender here, unlike in the figure above.
  CreateAvatarExtendPacket request{
      .name = avatar.name,
      .extend_data = {avatar.hairType, avatar.hairColor, avatar.faceType, avatar.gender,
                      avatar.bStr, avatar.bAgi, avatar.bVit, avatar.bInt, avatar.bDex, avatar.bLuk,
                      avatar.equipnum}
  };
  auto answer = co_await ask<CreateAvatarPacketRes>(PI_CreateAvatarExtend, request, token);
  if (!answer) co_return false;
  // A uuid of 0 is a refusal. AvatarCreateFail still counts as ready to send, so the link can
  // serve another try.
  if (answer->uuid == 0) {
    ConnectStatus = eConnection::AvatarCreateFail;
    co_return false;
  }
  // The customer's MorvaAvatar part shares this figure, so it gets the uuid too. The catalog entry
  // below takes the figure's values as they are then, hence the uuid has to be written first.
  figure->uuid = customer().loginAvatarUuid = answer->uuid;
  customer().sceneState = AREA_CHANGE::SUCCESS;
  auto& avatars = customer().part<AccountAvatars>();
  avatars.uuids.push_back(answer->uuid);
  if (avatars.catalog) avatars.catalog->array.push_back(*figure);
  ConnectStatus = eConnection::Login;
  co_return true;
}

// The local lists change only after the server has answered with 0, so a refusal or silence leaves
// the avatar in them.
Task<bool> ClientSocket::AvatarDeleteAsync(int32 avataruuid, CancelToken token) {
  auto answer = co_await ask<ResultPacket>(PI_AvatarDelete, PlayerUuidPacket{avataruuid}, token);
  if (!answer || answer->result != 0) co_return false;
  auto& avatars = customer().part<AccountAvatars>();
  std::erase(avatars.uuids, avataruuid);
  if (avatars.catalog)
    std::erase_if(avatars.catalog->array,
                  [&](const auto& figure) { return figure.uuid == avataruuid; });
  co_return true;
}

Task<std::shared_ptr<PartyOnlyReturnAreaIDPacket>> ClientSocket::RequestReturnAreaIDAsync(
    CancelToken token) {
  auto area = co_await ask<PartyOnlyReturnAreaIDPacket>(PI_RequestReturnAreaID, ZeroPacket{}, token,
                                                        Silence::IsBorne);
  if (area) customer().part<PartyOnlyArea>().returnArea = area;
  co_return area;
}

// Silence gives false as well, so the caller can't tell it from a no: 1 gives true, while 0 and a
// null answer give false.
Task<bool> ClientSocket::RequestIsPickupHouseAsync(int32 uuid, CancelToken token) {
  auto answer = co_await ask<ResultPacket>(PI_IsPutAwayHouse, IsPutAwayHousePacket{uuid}, token);
  co_return answer && answer->result == 1;  // here 1 is yes
}

}  // namespace morva
