// What the player does with the items in the bag.
#pragma once
#include "engine/task/task.h"
#include "net/packets/bag.h"
#include "net/send.h"

namespace morva {

/// Has the server tell all of them anew.
inline void SendItemList() { send(PI_ItemList); }
inline void SendItemUse(int32 uuid) { send(PI_ItemUse, ItemUuidPacket{uuid}); }
inline void SendItemDispose(int32 uuid, int32 count) {
  send(ItemDisposePacket{uuid, int16(count)});
}
inline void SendItemLock(int32 uuid, bool isLocked) {
  send(ItemLockPacket{uuid, int8(isLocked ? ItemLockPacket::LOCK : ItemLockPacket::UNLOCK)});
}

// The item that the character uses by itself
/// None without an answer.
Task<std::shared_ptr<AutoUseItemPacket>> RequestAutoUseItem(CancelToken token);
inline void SendChangeAutoItemData(const AutoUseItemPacket& item) {
  send(PI_SaveAutoItemData, item);
}

}  // namespace morva
