#include "net/requests/bag.h"

namespace morva {

Settling<ResultPacket> RequestItemDispose(int32 uuid, int32 count, CancelToken token) {
  return askAndSettle<ResultPacket>(ItemDisposePacket{uuid, int16(count)}, kPatience,
                                    std::move(token), kStoredAlready, SendItemList);
}

Settling<ResultPacket> RequestItemLock(int32 uuid, bool isLocked, CancelToken token) {
  const auto flag = isLocked ? ItemLockPacket::LOCK : ItemLockPacket::UNLOCK;
  return askAndSettle<ResultPacket>(ItemLockPacket{uuid, int8(flag)}, kPatience, std::move(token),
                                    kStoredAlready, SendItemList);
}

Task<std::shared_ptr<AutoUseItemPacket>> RequestAutoUseItem(CancelToken token) {
  constexpr Patience kWait = 6;  // the field doesn't begin before
  const auto item =
      co_await ask<AutoUseItemPacket>(PI_LoadAutoItemData, AutoUseItemPacket{}, kWait, token);
  co_return item.record;
}

}  // namespace morva
