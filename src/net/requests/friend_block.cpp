/*
 * Keeps the local BlockList in step with the two lists that the server holds. Adding and erasing
 * share one path: ask, change the local list once granted, raise the flag, and read both lists
 * again if no answer is heard. A full reload asks for the lists one after the other.
 */
#include "net/requests/friend_block.h"

#include "net/deed.h"
#include "net/packets/account.h"
#include "net/packets/friend.h"
#include "state/customer.h"
#include "state/friend_block.h"

namespace morva {
namespace {

void readBlocked() {
  send(PI_BlackListList);
  send(PI_BlackListFull);
}

/// Asks for it, and has the list follow.
template <class Change>
Settling<ResultPacket> changeBlocked(Settled<ResultPacket> id, int32 uuid, CancelToken token,
                                     Change change) {
  return askAndSettle<ResultPacket>(id, AvatarUuidPacket{uuid}, kPatience, std::move(token),
                                    ifGranted([change = std::move(change)] {
                                      change(customer().part<BlockList>());
                                      customer().raise(CHANGE_FLAG::UPDATE_BLACKLIST);
                                    }),
                                    readBlocked);
}

}  // namespace

Task<bool> ResetBlackListDataAsync(CancelToken token) {
  // The second list is asked for only once the first has been answered. If the first fails, &&
  // stops there and the result is false.
  co_return co_await ask<Compressed<PlayerUuidNamePacket>>(PI_BlackListList, kPatience, token) &&
      co_await ask<Compressed<PlayerUuidPacket>>(PI_BlackListFull, kPatience, token);
}

Settling<ResultPacket> BlackListAdd(PlayerUuidNamePacket who, bool isWholeAccount,
                                    CancelToken token) {
  // Both requests carry just playeruuid, and the id alone says how far the block reaches. The name
  // in `who` serves the local entry.
  return changeBlocked(
      isWholeAccount ? Settled<ResultPacket>(PI_CustomerBlackListAdd) : PI_BlackListAdd,
      who.playeruuid, std::move(token), [who](BlockList& blocked) { blocked.add(who); });
}

Settling<ResultPacket> CustomerBlackListErase(int32 uuid, CancelToken token) {
  return changeBlocked(PI_CustomerBlackListErase, uuid, std::move(token),
                       [uuid](BlockList& blocked) { blocked.remove(uuid); });
}

}  // namespace morva
