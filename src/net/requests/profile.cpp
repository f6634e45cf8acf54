#include "net/requests/profile.h"

#include "net/packets/account.h"
#include "net/packets/profile.h"

namespace morva {

Task<Reply<CharaProfileAppendPacket>> RequestCharaProfileAppend(int32 uuid, CancelToken token) {
  auto answer = co_await ask<CharaProfileAppendPacket>(PI_RequestCharaProfileAppend,
                                                       AvatarUuidPacket{uuid}, 30, token);
  if (answer && answer->profile.uuid != uuid) answer.record = nullptr;
  co_return answer;
}

}  // namespace morva
