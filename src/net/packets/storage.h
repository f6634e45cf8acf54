// The player's storage: numbered boxes of items.
#pragma once
#include "net/packets/item.h"

namespace morva {

constexpr PacketIdToClient PI_StrageList{0x2300, kAnswered};
constexpr PacketIdToClient PI_StrageItemList{0x2301, kAnswered};
constexpr PacketIdToClient PI_StrageDeposit{0x2302, kSettled};
constexpr PacketIdToClient PI_StrageWithdraw{0x2303, kSettled};
constexpr PacketIdToClient PI_StrageName{0x2304, kAnswered};
constexpr PacketIdToClient PI_StrageItemReplace{0x2305, kAnswered};
constexpr PacketIdToClient PI_StrageItemDepletion{0x2306, kAnswered};
constexpr PacketIdToClient PI_NewStrageItemList{0x2311, kAnswered};
constexpr PacketIdToClient PI_NewStrageDeposit{0x2312, kSettled};
constexpr PacketIdToClient PI_NewStrageWithdraw{0x2313, kSettled};
constexpr PacketIdToClient PI_NewStrageItemListCompress{0x2314, kAnswered};
constexpr PacketIdToClient PI_UseBillingItemExpandStorage{0x2315, kOneAtATime};
constexpr PacketIdToClient PI_StorageImportList{0x23F0, kUnanswered};
constexpr PacketIdToClient PI_StorageImportContents{0x23F1, kUnanswered};
constexpr PacketIdToClient PI_StorageImportExecute{0x23F2, kUnanswered};

/// A box of the storage.
struct StrageCountPacket {
  int16 nowsize{};  // slots
  std::string name;
};

/// All boxes of the storage. Received.
struct StrageListPacketRes {
  static constexpr auto id = PI_StrageList;
  int16 stragesize{};  // slots in all
  std::vector<StrageCountPacket> strageCount;
};

/// Asks what is in a box. Sent.
struct StrageItemListPacket {
  static constexpr auto id = PI_StrageItemList;
  int16 strageindex{};
};

/// What is in a box. Received.
struct StrageItemListPacketRes {
  static constexpr auto id = PI_StrageItemList;
  int16 strageindex{};
  int16 stragesize{};
  ItemArray itemArray;
};

/// Something goes into a box. Sent.
struct StrageDepositPacket {
  static constexpr auto id = PI_StrageDeposit;
  int16 strageindex{};
  int32 itemuuid{};
  int16 num{};
};

/// Something comes out of a box. Sent.
struct StrageWithdrawPacket {
  static constexpr auto id = PI_StrageWithdraw;
  int16 strageindex{};
  int32 itemuuid{};
  int16 num{};
};

/// The player renames a box. Sent.
struct StrageNamePacket {
  static constexpr auto id = PI_StrageName;
  int16 strageindex{};
  std::string name;
};

/// An item and its box. Received in lists as 0x2314.
struct NewStrageItemPacket {
  int16 strageindex{};
  ItemPacket itemPacket;
};

struct NewStrageItemArray {
  int32 applicantcustomeruuid{};
  int16 nowpage{};  // from 0
  int16 totalpage{};
  std::vector<NewStrageItemPacket> array;
};

/// A page of all stored items. The inner page numbers say nothing. Received.
struct NewStrageItemListPacketPageNoticePacketRes {
  static constexpr auto id = PI_NewStrageItemList;
  int32 applicantcustomeruuid{};
  int16 nowpage{};  // from 0
  int16 totalpage{};
  NewStrageItemArray array;

  bool isEnd() const { return totalpage == 0 || nowpage + 1 == totalpage; }
};

/// Many items go into boxes. Sent.
struct NewStrageDepositPacket {
  static constexpr auto id = PI_NewStrageDeposit;
  std::vector<StrageDepositPacket> array;
};

/// Many items come out of boxes. Sent.
struct NewStrageWithdrawPacket {
  static constexpr auto id = PI_NewStrageWithdraw;
  std::vector<StrageWithdrawPacket> array;
};

/// How moving many items went. Received as 0x2312, 0x2313.
struct NewStrageResultPacket {
  int8 result{};
  std::vector<int32> itemuuids;  // what each is called now, in the order of the request
};

}  // namespace morva
