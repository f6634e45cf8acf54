/*
 * Asks for the list of items, throws items away, locks them, and reads the one used automatically.
 * Disposal and locking pass SendItemList on as their way to read the bag again, so its check for
 * layouts on their way holds for them too.
 */
#include "net/requests/bag.h"

#include "net/packets/bag.h"
#include "net/packets/house.h"
#include "net/packets/island.h"

namespace morva {

void SendItemList() {
  const auto socket = ClientSocket::Instance();
  const auto isOnTheWay = [&](uint16 layout) { return socket->Tcp().isUnderway(layout); };
  // Without a socket nothing is sent.
  if (socket && !isOnTheWay(PI_IslandWriteArange) && !isOnTheWay(PI_HouseWriteArange))
    send(PI_ItemList);
}

Settling<ResultPacket> RequestItemDispose(int32 uuid, int32 count, CancelToken token) {
  // The record holds the count as an int16, so it can be 32767 at most.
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
