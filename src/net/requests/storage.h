// The player's boxes. What is in them is kept in Storage.
#pragma once
#include "net/ask.h"
#include "net/packets/storage.h"

namespace morva {

// Into the store
Task<Reply<StrageListPacketRes>> RequestStorageList(Patience patience, CancelToken token = {});
Task<Reply<StrageItemListPacketRes>> RequestStorageBox(int32 box, Patience patience,
                                                       CancelToken token = {});
/// Of all boxes at once. False when they haven't all come.
Task<bool> RequestAllStoredItems(Patience patience, CancelToken token = {});

// One thing. The server tells unasked what has changed, before it answers
Task<Reply<ResultPacket>> RequestStorageDeposit(StrageDepositPacket what, Patience patience,
                                                CancelToken token = {});
Task<Reply<ResultPacket>> RequestStorageWithdraw(StrageWithdrawPacket what, Patience patience,
                                                 CancelToken token = {});
Task<Reply<ResultPacket>> RequestStorageName(int32 box, std::string name, Patience patience,
                                             CancelToken token = {});

// Many things at once, all or none. The store follows
Task<Reply<NewStrageResultPacket>> RequestStorageDeposits(NewStrageDepositPacket what,
                                                          Patience patience,
                                                          CancelToken token = {});
Task<Reply<NewStrageResultPacket>> RequestStorageWithdrawals(NewStrageWithdrawPacket what,
                                                             Patience patience,
                                                             CancelToken token = {});

/// Uses a premium item that gives more slots.
Task<Reply<ResultPacket>> RequestStorageExpansion(Patience patience, CancelToken token = {});

}  // namespace morva
