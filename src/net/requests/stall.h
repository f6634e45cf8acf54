// What players tell the server about their own stall, and what they ask about others' and buy
// there. The bag and the purse follow by themselves.
#pragma once
#include "net/deed.h"
#include "net/packets/stall.h"

namespace morva {

/// A result of what was asked of a stall. 0 is done.
enum StallResult : uint8 {
  SOLD_OUT = 1,
  BAG_FULL = 2,
  NO_MONEY = 3,  // or more than a stall may hold
  STALL_BUSY = 4,
  STALL_BANNED = 5,
  STALL_ERROR = 255
};
using StallAnswer = Settling<ResultPacket>;

// ---- The player's own

/// What lies there and what it took. False when the server doesn't tell it.
Task<bool> RequestOwnStall(CancelToken token);
// Each changes something of it, which the server tells when it is asked anew.
/// All that shall lie on that shelf.
StallAnswer SendShelf(ShelfItemListPacket shelf, CancelToken token);
StallAnswer SendStallWords(DialogPacket words, CancelToken token);
/// Which shelf one of the sellers shows.
StallAnswer SendShelfOfSeller(ShelfAllocationPacket seller, CancelToken token);
/// What was taken goes into the purse.
StallAnswer RequestTakings(CancelToken token);

/// What others paid for such an item, which is at that place of the player's stall, or in the bag.
Task<Reply<VendorReplyMarketDataPacket>> RequestMarketPrices(int32 itemUuid, int32 vendorIndex,
                                                             CancelToken token);

// ---- Others', by their customers' uuids

Task<Reply<ShelfItemListPacket>> RequestStallGoods(int32 customer, CancelToken token);
Task<Reply<DialogPacket>> RequestStallWords(int32 customer, CancelToken token);
/// `paysFromBox`: with the money that is kept apart from the purse.
StallAnswer RequestStallPurchase(BuyPacket wish, bool paysFromBox, CancelToken token);
/// From afar: the server compares item and price with what lies there.
StallAnswer RequestRemotePurchase(VendorItemBuyRemoteDepositPacket wish, bool paysFromBox,
                                  CancelToken token);

// ---- All of them

using StallSearchResult = Task<Reply<VendorSearchPacketRes>>;
enum StallSearchError : int8 { SHORT_WORD = 1, SERVER_BUSY = 2 };

StallSearchResult SearchStalls(VendorSearchPacket name, CancelToken token);
StallSearchResult SearchStalls(ItemIdArray items, CancelToken token);
StallSearchResult SearchStalls(StarSearch stars, CancelToken token);
StallSearchResult SearchStalls(StarSearchAssignType stars, CancelToken token);

}  // namespace morva
