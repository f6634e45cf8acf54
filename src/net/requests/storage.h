// The player's boxes. What is in them is kept in Storage.
#pragma once
#include "net/deed.h"
#include "net/packets/storage.h"

namespace morva {

// Into the store
Task<Reply<StrageListPacketRes>> RequestStorageList(CancelToken token = {});
Task<Reply<StrageItemListPacketRes>> RequestStorageBox(int32 box, CancelToken token = {});
/// Of all boxes at once. False when they haven't all come.
Task<bool> RequestAllStoredItems(CancelToken token = {});

// One thing. The server tells unasked what has changed, before it answers
Settling<ResultPacket> RequestStorageDeposit(StrageDepositPacket what, CancelToken token = {});
Settling<ResultPacket> RequestStorageWithdraw(StrageWithdrawPacket what, CancelToken token = {});
Settling<ResultPacket> RequestStorageName(int32 box, std::string name, CancelToken token = {});

// Many things at once, all or none. The store follows
Settling<NewStrageResultPacket> RequestStorageDeposits(NewStrageDepositPacket what,
                                                       CancelToken token = {});
Settling<NewStrageResultPacket> RequestStorageWithdrawals(NewStrageWithdrawPacket what,
                                                          CancelToken token = {});

/// Uses a premium item that gives more slots.
Settling<ResultPacket> RequestStorageExpansion(CancelToken token = {});

}  // namespace morva
