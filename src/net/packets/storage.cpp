/*
 * Builds the storage records' wire code once, both for whole packets and for the parts that lists
 * hold.
 */
#include "net/packets/storage.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<StrageCountPacket>;
template struct Wire<StrageListPacketRes>;
template struct Wire<StrageItemListPacket>;
template struct Wire<StrageItemListPacketRes>;
template struct Wire<StrageDepositPacket>;
template struct Wire<StrageWithdrawPacket>;
template struct Wire<StrageNamePacket>;
template struct Wire<NewStrageItemPacket>;
// 0x2314 brings this packed list bare, with no record around it, so the list needs its own line.
template struct Wire<Compressed<NewStrageItemPacket>>;
template struct Wire<NewStrageItemArray>;
template struct Wire<NewStrageItemListPacketPageNoticePacketRes>;
template struct Wire<NewStrageDepositPacket>;
template struct Wire<NewStrageWithdrawPacket>;
template struct Wire<NewStrageResultPacket>;

}  // namespace morva
