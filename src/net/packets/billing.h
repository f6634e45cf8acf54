// The box of premium items, and tickets out of it.
#pragma once
#include "net/packets/basic.h"

namespace morva {

/// An item in the box, or how many of it to take out. Sent as 0x5004.
struct BillingItem {
  Little<int64> billingid;
  int32 itemid{};
  int16 num{};
};

/// The whole box. Received as 0x5000.
struct BillingItemArray {
  std::vector<BillingItem> array;
};

/// A page of the box. Received as 0x5002.
struct BillingItemPage {
  int16 nowpage{};  // from 0
  int16 totalpage{};
  BillingItemArray itemarray;
};

/// Asks how many of a premium item there are. Sent as 0xF040.
struct RequestBillingItemCountPacket {
  int32 itemId{};
};

/// How many of a premium item there are. Received as 0xF040.
struct RequestBillingItemCountPacketRes {
  int32 itemId{};
  int32 itemCount{};
};

/// How coming back to life with a ticket went. Received as 0x8500.
struct ResurrectionTicketUsePacketRes {
  enum RESULT { USE_SUCCESS = 1, NO_TICKET = 2, USE_LIMIT = 3, CACHE_ERROR = 4 };

  int8 result{};  // RESULT: success is 1 here
};

/// How often the player came back to life with a ticket in an area. Received as 0x8502.
struct ResurrectionTicketUseCountPacketRes {
  int32 areaId{};
  int32 useCount{};
};

struct BillingDataPacket {
  int32 course{};
};

}  // namespace morva
