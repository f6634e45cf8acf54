// What the player does with the items in the bag.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_ItemUse{0x0121, kSettled};
constexpr PacketIdToClient PI_ItemDispose{0x0122, kSettled};
constexpr PacketIdToClient PI_ItemAdd{0x0123, kAnswered};
constexpr PacketIdToClient PI_ItemDepletion{0x0124, kAnswered};
constexpr PacketIdToClient PI_ItemChange{0x0125, kAnswered};
constexpr PacketIdToClient PI_ItemHeal{0x012A, kAnswered};
constexpr PacketIdToClient PI_ItemLock{0x012B, kSettled};
constexpr PacketIdToClient PI_ItemCram{0x012C, kAnswered};
constexpr PacketIdToClient PI_RecycleAvatar{0x2430, kOneAtATime};
constexpr PacketIdToClient PI_LoadAutoItemData{0xB300, kAnswered};
constexpr PacketIdToClient PI_SaveAutoItemData{0xB301, kUnanswered};

/// The player uses an item; or one is gone from the bag or a storage. Received as 0x0124, 0x209D,
/// 0x2306; sent as 0x0121.
struct ItemUuidPacket {
  int32 itemuuid{};
};

/// The player throws items away. Sent.
struct ItemDisposePacket {
  static constexpr auto id = PI_ItemDispose;
  int32 itemuuid{};
  int16 num{};
};

/// The player locks an item, so that it can't be lost. Sent.
struct ItemLockPacket {
  static constexpr auto id = PI_ItemLock;
  enum eItemLock { UNLOCK = 0, LOCK = 1 };

  int32 itemuuid{};
  int8 lockflag{};  // eItemLock
};

/// An item heals the player. Received.
struct ItemHealPacket {
  static constexpr auto id = PI_ItemHeal;
  int32 hp{};
  int32 mp{};
};

/// The player turns an item into something else. Sent.
struct RecycleAvatarPacket {
  static constexpr auto id = PI_RecycleAvatar;
  enum RT { REZUV = 0, EXPERIENCE = 1, ITEM = 2 };

  int32 itemuuid{};
  int32 type{};   // RT, REZUV is money
  int32 value{};  // for ITEM: which
};

/// The item that is used by itself when the player is weak. Received as 0xB300; sent as 0xB300,
/// 0xB301.
struct AutoUseItemPacket {
  int8 type{};
  int32 itemid{};
  int16 have_num{};      // as the shortcut counts
  int32 hp_min_value{};  // the ranges in which it is used
  int32 hp_max_value{};
  int32 mp_min_value{};
  int32 mp_max_value{};
  int8 active{};
  int8 unit{};
};

}  // namespace morva
