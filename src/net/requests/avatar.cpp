/*
 * Asks for the account's characters and their jobs, and makes, deletes and renames characters.
 * What these share is AccountAvatars in the customer's store. The requests for lists report only
 * whether an answer came, while creation and deletion change the uuids and the catalog here once
 * the server has agreed. Creation also takes ConnectStatus from AvatatCreate to Login, or to
 * AvatarCreateFail when refused.
 */
#include "net/requests/avatar.h"

#include "net/ask.h"
#include "net/packets/avatar.h"
#include "net/packets/friend.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/message.h"

namespace morva {
namespace {

constexpr std::array<Little<int32>, 4> kFirstEquip{4001, 1001, 0, 0};

/// Who shows the list notices that it is another one.
void rename(int32 uuid, const std::string& newName) {
  auto& catalog = customer().part<AccountAvatars>().catalog;
  if (!catalog) return;
  // The name changes in a copy, so whoever still holds the old catalog doesn't see it change
  // underneath.
  catalog = std::make_shared<PersonaSlotPacket>(*catalog);
  for (auto& figure : catalog->array)
    if (figure.uuid == uuid) figure.name = newName;
}

}  // namespace

Task<bool> RequestAvatarCatalogAsync(CancelToken token) {
  co_return bool(co_await ask<PersonaSlotPacket>(PI_AvatarCatalog, kPatience, token));
}

Task<bool> ToldAvatarCatalogAsync(double patience, CancelToken token) {
  token.throwIfCancelled();
  // A catalog that has already come counts, without waiting for another.
  if (customer().part<AccountAvatars>().catalog) co_return true;
  co_return co_await told<PersonaSlotPacket>(patience, token) == Ending::Answered;
}

Task<bool> sendRequestJobCatalog(CancelToken token) {
  constexpr Patience kForList{5};  // which shows without them, too
  // Emptied first, so that jobs from an earlier answer don't pass for this one's.
  customer().part<AccountAvatars>().jobs = nullptr;
  co_return bool(co_await ask<AvatarJobArrayPacket>(PI_JobCatalog, kForList, token));
}

void SendCreateAvatarStart() { send(PI_CreateAvatarStart); }

Task<bool> CreateAvatarAsync(NewAvatar avatar, CancelToken token) {
  // A call already cancelled ends here, before the store is touched.
  token.throwIfCancelled();
  customer().Init();
  customer().part<ServerMessageManager>().messages.clear();  // another character's gains
  auto figure = std::make_shared<PersonaFigure>(PersonaFigure{.name = avatar.name,
                                                              .equip = kFirstEquip,
                                                              .hairType = int16(avatar.hairType),
                                                              .hairColor = int16(avatar.hairColor),
                                                              .gender = int16(avatar.gender),
                                                              .faceType = int16(avatar.faceType),
                                                              .level = 1});
  // The store shares this figure, so the uuid that it gets after the answer shows there too.
  customer().part<MorvaAvatar>().figure = figure;
  clientSocket().ConnectStatus = eConnection::AvatatCreate;
  // extend_data goes by position: 11 values from hairType to equipnum, whose order must stay.
  CreateAvatarExtendPacket request{
      .name = avatar.name,
      .extend_data = {avatar.hairType, avatar.hairColor, avatar.faceType, avatar.gender,
                      avatar.bStr, avatar.bAgi, avatar.bVit, avatar.bInt, avatar.bDex, avatar.bLuk,
                      avatar.equipnum}};
  auto answer = co_await ask<CreateAvatarPacketRes>(request, kOrLinkEnds, token);
  // Silence isn't taken for a refusal: ConnectStatus stays AvatatCreate here.
  if (!answer) co_return false;
  if (answer->uuid == 0) {
    clientSocket().ConnectStatus = eConnection::AvatarCreateFail;
    co_return false;
  }
  // Set before the figure is copied into the catalog below, so that the entry there has its uuid.
  figure->uuid = customer().loginAvatarUuid = answer->uuid;
  customer().sceneState = AREA_CHANGE::SUCCESS;
  customer().part<AccountAvatars>().uuids.push_back(answer->uuid);
  if (customer().part<AccountAvatars>().catalog)
    customer().part<AccountAvatars>().catalog->array.push_back(*figure);
  clientSocket().ConnectStatus = eConnection::Login;
  co_return true;
}

Task<bool> AvatarDeleteAsync(int32 avataruuid, CancelToken token) {
  auto answer =
      co_await ask<ResultPacket>(PI_AvatarDelete, PlayerUuidPacket{avataruuid}, kOrLinkEnds, token);
  // Silence and refusal look the same to the caller, and both leave the lists alone.
  if (!answer || answer->result != 0) co_return false;
  std::erase(customer().part<AccountAvatars>().uuids, avataruuid);
  if (auto& catalog = customer().part<AccountAvatars>().catalog)
    std::erase_if(catalog->array, [&](const auto& figure) { return figure.uuid == avataruuid; });
  co_return true;
}

Settling<ResultPacket> SendAvatarNameChange(int32 uuid, std::string newName, CancelToken token) {
  const CharacterRenameTicketUsePacket wish{.avatarUuid = uuid, .newName = newName};
  // The callback holds uuid and name by value, since the yes may come after this function has
  // returned.
  return askAndFollow(
      wish.id, wish, kPatience, std::move(token), [=] { rename(uuid, newName); },
      [] { send(PI_AvatarCatalog); });
}

}  // namespace morva
