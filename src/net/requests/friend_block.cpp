#include "net/requests/friend_block.h"

#include "net/packets/account.h"
#include "net/packets/friend.h"
#include "state/customer.h"
#include "state/friend_block.h"

namespace morva {

Task<bool> ResetBlackListDataAsync(CancelToken token) {
  co_return co_await ask<Compressed<PlayerUuidNamePacket>>(PI_BlackListList, kPatience, token) &&
      co_await ask<Compressed<PlayerUuidPacket>>(PI_BlackListFull, kPatience, token);
}

Task<Reply<ResultPacket>> BlackListAdd(PlayerUuidNamePacket who, bool isWholeAccount,
                                       CancelToken token) {
  const AvatarUuidPacket whom{who.playeruuid};
  customer().part<BlockList>().adding = std::move(who);
  co_return co_await ask<ResultPacket>(
      isWholeAccount ? Asked<ResultPacket>(PI_CustomerBlackListAdd) : PI_BlackListAdd, whom,
      kPatience, token);
}

Task<Reply<ResultPacket>> CustomerBlackListErase(int32 uuid, CancelToken token) {
  customer().part<BlockList>().erasing = uuid;
  co_return co_await ask<ResultPacket>(PI_CustomerBlackListErase, AvatarUuidPacket{uuid}, kPatience,
                                       token);
}

}  // namespace morva
