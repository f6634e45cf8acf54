#include "net/requests/bag.h"

namespace morva {

Task<Reply<ResultPacket>> RequestItemDispose(int32 uuid, int32 count, CancelToken token) {
  return ask<ResultPacket>(ItemDisposePacket{uuid, int16(count)}, kPatience, std::move(token));
}

Task<Reply<ResultPacket>> RequestItemLock(int32 uuid, bool isLocked, CancelToken token) {
  const auto flag = isLocked ? ItemLockPacket::LOCK : ItemLockPacket::UNLOCK;
  return ask<ResultPacket>(ItemLockPacket{uuid, int8(flag)}, kPatience, std::move(token));
}

Task<std::shared_ptr<AutoUseItemPacket>> RequestAutoUseItem(CancelToken token) {
  constexpr Patience kWait = 6;  // the field doesn't begin before
  const auto item =
      co_await ask<AutoUseItemPacket>(PI_LoadAutoItemData, AutoUseItemPacket{}, kWait, token);
  co_return item.record;
}

}  // namespace morva
