// Stalls on players' islands, and the market that they make.
#pragma once
#include "net/packets/item.h"

namespace morva {

constexpr PacketIdToClient PI_VendorShelfList{0x2400, kAnswered};
constexpr PacketIdToClient PI_VendorInfo{0x2401, kUnanswered};
constexpr PacketIdToClient PI_VendorShelfUpdate{0x2402, kSettled};
constexpr PacketIdToClient PI_VendorDialogUpdate{0x2403, kAnswered};
constexpr PacketIdToClient PI_VendorMoney{0x2404, kSettled};
constexpr PacketIdToClient PI_VendorShelfAllocation{0x2405, kAnswered};
constexpr PacketIdToClient PI_VendorInfo2{0x2406, kAnswered};
constexpr PacketIdToClient PI_VendorInfo2LongLong{0x2407, kAnswered};
constexpr PacketIdToClient PI_VendorItemList{0x2410, kAnswered};
constexpr PacketIdToClient PI_VendorItemBuy{0x2411, kOneAtATime};
constexpr PacketIdToClient PI_VendorDialog{0x2412, kAnswered};
constexpr PacketIdToClient PI_VendorItemBuyRemote{0x2413, kOneAtATime};
constexpr PacketIdToClient PI_VendorItemBuyDeposit{0x2414, kOneAtATime};
constexpr PacketIdToClient PI_VendorItemBuyRemoteDeposit{0x2415, kOneAtATime};
constexpr PacketIdToClient PI_VendorOtherShelfList{0x2420, kAnswered};
constexpr PacketIdToClient PI_VendorSearch{0x2422, kAnswered};
constexpr PacketIdToClient PI_VendorSearchIdArray{0x2423, kUnanswered};
constexpr PacketIdToClient PI_VendorSearchStar{0x2424, kAnswered};
constexpr PacketIdToClient PI_VendorGetMarketData{0x2425, kAnswered};
constexpr PacketIdToClient PI_VendorSearchStarAssignType{0x2426, kUnanswered};
constexpr PacketIdToClient PI_VendorSearchLimit{0x2440, kAnswered};
constexpr PacketIdToClient PI_VendorSearchIdArrayLimit{0x2441, kUnanswered};
constexpr PacketIdToClient PI_VendorSearchStarLimit{0x2442, kAnswered};
constexpr PacketIdToClient PI_VendorSearchStarAssignTypeLimit{0x2443, kUnanswered};
constexpr PacketIdToClient PI_SealSearchItem{0x2600, kAnswered};

/// An item on a stall.
struct ItemUnitPacket {
  int16 vendorindex{};  // shelf times 100, and its place there
  ItemPacket item;
  int32 unitprice{};  // of one piece
};

struct ItemList {
  std::vector<ItemUnitPacket> array;
};

/// What a stall offers, or what a shelf of the player's shall. Received as 0x2400, 0x2410, 0x2420;
/// sent as 0x2402.
struct ShelfItemListPacket {
  int16 shelf{};
  ItemList itemlist;
};

/// Which shelf of the stall an object on the island is. Sent.
struct ShelfAllocationPacket {
  static constexpr auto id = PI_VendorShelfAllocation;
  int32 arrangeuuid{};
  int16 shelf{};
};

struct ShelfAllocationList {
  std::vector<ShelfAllocationPacket> array;
};

/// What the seller says: welcome, thanks, and goodbye without a purchase. Received as 0x2412; sent
/// as 0x2403.
struct DialogPacket {
  std::string dialog_welcome;
  std::string dialog_bye;
  std::string dialog_bye2;
};

struct InfomationPacket {
  int32 proceeds{};  // what the stall took
  DialogPacket dialog;
  ShelfAllocationList shelflist;
};

struct InfomationLongLongPacket {
  int64 proceeds{};
  DialogPacket dialog;
  ShelfAllocationList shelflist;
};

/// The player's own stall. Received.
struct Infomation2Packet {
  static constexpr auto id = PI_VendorInfo2;
  InfomationPacket info;
  int16 peddler{};  // shelves
};

/// The player's own stall, with room for more money. Received.
struct Infomation2LongLongPacket {
  static constexpr auto id = PI_VendorInfo2LongLong;
  InfomationLongLongPacket info;
  int16 peddler{};
};

/// The player visits a stall. Sent.
struct PeddlerPacket {
  static constexpr auto id = PI_VendorItemList;
  int32 customeruuid{};
  int32 arrangeuuid{};
};

/// The player buys at a stall, with money (0x2411) or from the bank (0x2414).
struct BuyPacket {
  int32 customeruuid{};
  int32 arrangeuuid{};  // the stall, 0 from afar
  int16 vendorindex{};
  int16 itemnum{};
};

/// The player buys what a search found. Sent.
struct VendorItemBuyRemotePacket {
  static constexpr auto id = PI_VendorItemBuyRemote;
  BuyPacket buy;
  int32 price{};  // that the player saw, as the item
  ItemPacket item;
};

/// The player buys what a search found, and pays from the bank. Sent.
struct VendorItemBuyRemoteDepositPacket {
  static constexpr auto id = PI_VendorItemBuyRemoteDeposit;
  BuyPacket buy;
  int64 price{};
  ItemPacket item;
};

/// Looks for a word on all stalls. Sent as 0x2422, 0x2440.
struct VendorSearchPacket {
  std::string name;
};

/// Looks for items on all stalls. Sent as 0x2423, 0x2441.
struct ItemIdArray {
  std::vector<int32> array;
};

/// Looks for stars' abilities, from one to another. Sent as 0x2424, 0x2442.
struct StarSearch {
  int32 start{};
  int32 end{};
};

/// Looks for stars' abilities on one kind of item. Sent as 0x2426, 0x2443.
struct StarSearchAssignType {
  int32 start{};
  int32 end{};
  int32 itemType{};
};

struct SearchItemUnit {
  int32 customeruuid{};
  int32 avataruuid{};
  std::string name;
  std::string title;
  ItemPacket item;
  int32 price{};
};

struct SearchItemArray {
  std::vector<SearchItemUnit> array;
};

/// What a search found. Received as 0x2422, 0x2424.
struct VendorSearchPacketRes {
  ResultPacket result;
  SearchItemArray list;
};

/// What a search found, packed. Received as 0x2440, 0x2442.
struct VendorCompressSearchPacketRes {
  ResultPacket result;
  Compressed<SearchItemUnit> list;
};

/// An item that can't be looked for. Received in lists as 0x2600.
struct SealSearchItemListPacket {
  int32 itemID{};
};

/// Asks what an item costs. Sent.
struct VendorRequestMarketDataPacket {
  static constexpr auto id = PI_VendorGetMarketData;
  int32 itemuuid{};
  int16 vendorindex{};
};

/// What an item costs. Received.
struct VendorReplyMarketDataPacket {
  static constexpr auto id = PI_VendorGetMarketData;
  double minPrice{};
  double maxPrice{};
  double averagePrice{};
  double medianPrice{};
  int32 allSellNum{};  // how many were sold, negative if nothing is known
  int32 itemID{};
  int32 slotNum{};
  int32 attack{};
  int32 defence{};
  int8 isStar{};

  bool IsEnable() const { return allSellNum >= 0; }
};

}  // namespace morva
