/*
 * Asks for a character's profile card and takes an answer as its own only if the uuid in it
 * matches.
 */
#include "net/requests/profile.h"

#include "net/packets/account.h"
#include "net/packets/profile.h"

namespace morva {

Task<Reply<CharaProfileAppendPacket>> RequestCharaProfileAppend(int32 uuid, CancelToken token) {
  return askAbout<CharaProfileAppendPacket>(
      PI_RequestCharaProfileAppend, AvatarUuidPacket{uuid}, 30, std::move(token),
      [=](const auto& card) { return card.profile.uuid == uuid; });
}

}  // namespace morva
