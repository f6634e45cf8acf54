/*
 * Instantiates Wire for the records of stall.h, single items and lists as well as whole packets.
 */
#include "net/packets/stall.h"

#include "net/packets/codec.h"

namespace morva {

// An explicit instantiation may stand only once in the program, so a record listed here must not
// be instantiated in another unit too.
template struct Wire<ItemUnitPacket>;
template struct Wire<ItemList>;
template struct Wire<ShelfItemListPacket>;
template struct Wire<ShelfAllocationPacket>;
template struct Wire<ShelfAllocationList>;
template struct Wire<DialogPacket>;
template struct Wire<InfomationPacket>;
template struct Wire<InfomationLongLongPacket>;
template struct Wire<Infomation2Packet>;
template struct Wire<Infomation2LongLongPacket>;
template struct Wire<PeddlerPacket>;
template struct Wire<BuyPacket>;
template struct Wire<VendorItemBuyRemotePacket>;
template struct Wire<VendorItemBuyRemoteDepositPacket>;
template struct Wire<VendorSearchPacket>;
template struct Wire<ItemIdArray>;
template struct Wire<StarSearch>;
template struct Wire<StarSearchAssignType>;
template struct Wire<SearchItemUnit>;
template struct Wire<SearchItemArray>;
template struct Wire<VendorSearchPacketRes>;
template struct Wire<VendorCompressSearchPacketRes>;
template struct Wire<SealSearchItemListPacket>;
// The compressed list needs this line besides the one for its item: it is read differently, with a
// kind, a size and a count before the items.
template struct Wire<Compressed<SealSearchItemListPacket>>;
template struct Wire<VendorRequestMarketDataPacket>;
template struct Wire<VendorReplyMarketDataPacket>;

}  // namespace morva
