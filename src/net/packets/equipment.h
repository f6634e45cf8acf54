// What a character wears.
#pragma once
#include <array>

#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_EquipList{0x0128, kAnswered};
constexpr PacketIdToClient PI_EquipChange{0x0129, kAnswered};
constexpr PacketIdToClient PI_ScriptChangeEquip{0x012F, kAnswered};
constexpr PacketIdToClient PI_EquipListNew{0x0400, kAnswered};

/// The item worn in each slot, 0 is none. Received as 0x0400, sent as 0x0129.
struct EquipChangePacket {
  enum eEquip {
    EQ_WEAPON,
    EQ_BODY,
    EQ_APPEND,
    EQ_ACCESSORY,
    EQ_SPECIAL,
    EQ_ISLAND_WEAPON,
    EQ_ISLAND_BODY,
    EQ_ISLAND_APPEND,
    EQ_ISLAND_ATTACK,
    EQ_MAX
  };

  std::array<int32, EQ_MAX> itemuuid{};
};

/// The same without the last slot, for a player without the island's weapon. Received as 0x0128,
/// sent as 0x0129.
struct EquipChangePacketDontHaveIslandWeapon {
  std::array<int32, EquipChangePacket::EQ_ISLAND_ATTACK> itemuuid{};
};

}  // namespace morva
