// One item as the server owns it, and lists of them: in the bag, in shops, in mails, in storages.
#pragma once
#include <algorithm>
#include <array>

#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_ItemList{0x0120, kAnswered};

/// An item. Received as 0x0123, 0x0125, 0x012C, 0x209C, 0x2305, 0x320A, 0xB207.
struct ItemPacket {
  static constexpr uint8 VALUABLE = 0x01, LOCK = 0x02, STACKABLE = 0x40, ALCRISTA = 0x80;
  static constexpr int32 PLACE = 99;  // of a stack lie in one place

  int32 id{};                   // what it is; `uuid` is which
  std::array<int32, 2> slot{};  // ids of the items set into an equipment, 0 is empty
  int16 slotnum{};              // how many are in the stack, or how many slots an equipment has
  int16 attack{};               // of an alcrista: its value
  int16 defence{};
  int8 refine{};
  uint8 star{};
  uint8 flag{};
  int32 uuid{};

  bool IsStackable() const { return flag & STACKABLE; }
  bool IsLock() const { return flag & LOCK; }
  bool IsAlcrista() const { return flag & ALCRISTA; }
  bool IdCmp(int32 itemID) const { return id == itemID; }
  int32 GetNum() const { return IsStackable() ? slotnum : 1; }
  /// How many places it takes in a bag or a storage.
  int32 places() const { return std::max((GetNum() + PLACE - 1) / PLACE, 1); }

  /// Whether the other's count may join this stack.
  bool IsMargeable(const ItemPacket& other) const;
  /// Lets it join, unless there isn't room for all of it.
  bool Marge(const ItemPacket& other);

  void fields(auto& codec) {
    codec(id, uuid, slotnum, flag);
    equipmentFields(*this, codec);
  }

  /// What an item of either kind has behind its head: a stackable one next to nothing.
  static void equipmentFields(auto& item, auto& codec) {
    bool equipment = !item.IsStackable();
    codec.when(equipment, item.slot);
    codec.when(equipment || item.IsAlcrista(), item.attack);
    codec.when(equipment, item.defence, item.refine, item.star);
  }
};

/// Received: the whole bag.
struct ItemArray {
  static constexpr auto id = PI_ItemList;
  std::vector<ItemPacket> array;
};

/// An item that somebody wants in a group's trade. Here the type says whether it stacks.
struct REItemPacket {
  static constexpr uint8 VALUABLE = 0x01, LOCK = 0x02;
  static constexpr uint8 EQUIP_LINE = 10;  // the last type of those that stack
  static constexpr uint8 TYPE_ALCRYSTA = 118, TYPE_RELIC_CRYSTA = 128;  // these stack too

  int32 id{};
  std::array<int32, 2> slot{};
  int16 slotnum{};
  int16 attack{};
  int16 defence{};
  int8 refine{};
  uint8 star{};
  uint8 flag{};
  int32 uuid{};
  int32 type{};

  bool IsStackable() const {
    return type <= EQUIP_LINE || type == TYPE_ALCRYSTA || type == TYPE_RELIC_CRYSTA;
  }
  bool IsLock() const { return flag & LOCK; }
  /// The server too takes the type's number for a mask here, so the wire depends on it.
  bool IsAlcrista() const { return flag & TYPE_ALCRYSTA; }
  bool IdCmp(int32 itemID) const { return id == itemID; }
  int32 GetNum() const { return IsStackable() ? slotnum : 1; }
  bool IsMargeable(const ItemPacket& other) const;
  bool Marge(const ItemPacket& other);

  void fields(auto& codec) {
    codec(id, uuid, slotnum, flag, type);
    ItemPacket::equipmentFields(*this, codec);
  }
};

struct REItemArray {
  std::vector<REItemPacket> array;
};

}  // namespace morva
