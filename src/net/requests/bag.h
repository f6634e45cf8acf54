// What the player does with the items in the bag.
#pragma once
#include "net/deed.h"
#include "net/packets/bag.h"
#include "net/packets/item.h"
#include "net/packets/status.h"

namespace morva {

/// Has the server tell all of them anew. Not while an island's layout is on its way, for nobody
/// knows whether the server counts it already: its answer has them told.
void SendItemList();
inline void SendItemsAndPurse() { SendItemList(), send(PI_StatusList); }
/// The server tells besides what has changed.
inline Settling<ResultPacket> RequestItemUse(int32 uuid, CancelToken token = {}) {
  return askAndSettle<ResultPacket>(PI_ItemUse, ItemUuidPacket{uuid}, kPatience, std::move(token),
                                    kStoredAlready, SendItemList);
}
/// Some items tell by a record of their own what was in them.
template <class Told, PacketIdToClient id>
Settling<Told> RequestItemUse(int32 uuid, Patience patience, CancelToken token, Reread reread) {
  return askAndSettle<Told, id>(PI_ItemUse, ItemUuidPacket{uuid}, patience, std::move(token),
                                kStoredAlready, reread);
}
Settling<ResultPacket> RequestItemDispose(int32 uuid, int32 count, CancelToken token = {});
Settling<ResultPacket> RequestItemLock(int32 uuid, bool isLocked, CancelToken token = {});

/// It becomes something else.
inline Settling<ResultPacket> RequestRecycle(const RecycleAvatarPacket& wish, CancelToken token) {
  return askAndSettle<ResultPacket>(wish, kPatience, std::move(token), kStoredAlready,
                                    SendItemsAndPurse);
}

// The item that the character uses by itself
/// None without an answer.
Task<std::shared_ptr<AutoUseItemPacket>> RequestAutoUseItem(CancelToken token);
inline bool SendChangeAutoItemData(const AutoUseItemPacket& item) {
  return send(PI_SaveAutoItemData, item);
}

}  // namespace morva
