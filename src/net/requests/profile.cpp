#include "net/requests/profile.h"

#include "net/packets/account.h"
#include "net/packets/profile.h"

namespace morva {

Task<Reply<CharaProfileAppendPacket>> RequestCharaProfileAppend(int32 uuid, CancelToken token) {
  return ask<CharaProfileAppendPacket>(PI_RequestCharaProfileAppend, AvatarUuidPacket{uuid}, 30,
                                       std::move(token));
}

}  // namespace morva
