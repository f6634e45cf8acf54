// The box of premium items, and tickets out of it.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_Respawn{0x0134, kUnanswered};
constexpr PacketIdToClient PI_BillingList{0x5000, kAnswered};
constexpr PacketIdToClient PI_BillingWithdraw{0x5001, kOneAtATime};
constexpr PacketIdToClient PI_BillingListPage{0x5002, kAnswered};
constexpr PacketIdToClient PI_MultiBillingItemUse{0x5004, kUnanswered};
constexpr PacketIdToClient PI_ResurrectionTicketUse{0x8500, kOneAtATime};
constexpr PacketIdToClient PI_ResurrectionTicketUseCount{0x8502, kAnswered};
constexpr PacketIdToClient PI_BillingItemCount{0xF040, kAnswered};

/// An item in the box, or how many of it to take out. Sent.
struct BillingItem {
  static constexpr auto id = PI_MultiBillingItemUse;
  Little<int64> billingid;
  int32 itemid{};
  int16 num{};
};

/// The whole box. Received.
struct BillingItemArray {
  static constexpr auto id = PI_BillingList;
  std::vector<BillingItem> array;
};

/// A page of the box. Received.
struct BillingItemPage {
  static constexpr auto id = PI_BillingListPage;
  int16 nowpage{};  // from 0
  int16 totalpage{};
  BillingItemArray itemarray;

  bool isEnd() const { return totalpage == 0 || nowpage + 1 == totalpage; }
};

/// Asks how many of a premium item there are. Sent.
struct RequestBillingItemCountPacket {
  static constexpr auto id = PI_BillingItemCount;
  int32 itemId{};
};

/// How many of a premium item there are. Received.
struct RequestBillingItemCountPacketRes {
  static constexpr auto id = PI_BillingItemCount;
  int32 itemId{};
  int32 itemCount{};
};

/// How coming back to life with a ticket went. Received.
struct ResurrectionTicketUsePacketRes {
  static constexpr auto id = PI_ResurrectionTicketUse;
  enum RESULT { USE_SUCCESS = 1, NO_TICKET = 2, USE_LIMIT = 3, CACHE_ERROR = 4 };

  int8 result{};  // RESULT: success is 1 here
};

/// How often the player came back to life with a ticket in an area. Received.
struct ResurrectionTicketUseCountPacketRes {
  static constexpr auto id = PI_ResurrectionTicketUseCount;
  int32 areaId{};
  int32 useCount{};
};

struct BillingDataPacket {
  int32 course{};
};

}  // namespace morva
