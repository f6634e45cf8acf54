// Making items, and making them stronger.
#pragma once
#include "net/packets/item.h"

namespace morva {

constexpr PacketIdToClient PI_EquipStrengthen{0x012D, kSettled};
constexpr PacketIdToClient PI_EquipAppend{0x012E, kSettled};
constexpr PacketIdToClient PI_CristaAttach{0x2120, kOneAtATime};
constexpr PacketIdToClient PI_CristaExtract{0x2121, kOneAtATime};
constexpr PacketIdToClient PI_ItemStrength{0xB700, kOneAtATime};
constexpr PacketIdToClient PI_ItemCreate{0xB701, kOneAtATime};

/// A crysta goes into a piece of equipment, or out of it. Sent as 0x2120, 0x2121.
struct CristaAttachPacket {
  int32 equipuuid{};
  int32 cristauuid{};
  int16 index{};  // slot of the equipment
};

struct CristaExtractPacket {
  int32 equipuuid{};
  int32 cristauuid{};
  int16 index{};
};

/// How taking a crysta out went. Received.
struct CristaExtractPacketRes {
  static constexpr auto id = PI_CristaExtract;
  enum eCristaEx { RET_SUCCESS = 0, RET_FAILURE = 1, RET_ERROR = 2 };

  ResultPacket result;  // eCristaEx
};

/// An equipment is strengthened (0x012D) or gets an ability (0x012E).
struct EquipSynthesizePacket {
  int32 selectuuid{};
  int32 materialuuid{};
  int32 supportuuid{};
};

/// How strengthening an equipment went. Received as 0x012D, 0x012E.
struct EquipSynthesizePacketRes {
  enum RESULT {
    ERROR = -1,
    SUCCESS = 0,
    FAILURE = 1,
    S_QUALITY = 2,
    S_ABILITY = 3,
    S_DOUBLE = 4,
    A_QUALITY = 5,
    A_ABILITY = 6,
    A_SUPPORT = 7,
  };

  int8 result{};  // RESULT
};

/// An item is strengthened (0xB700) or made (0xB701) by a recipe.
struct CreateAndStrengthPacket {
  int32 itemuuid{};
  int32 registerid{};  // the recipe
  int32 materialID{};
};

/// How making or strengthening an item went. Received as 0xB700, 0xB701.
struct CreateAndStrengthPacketRes {
  enum RESULT {
    SUCCESS = 0,
    FAILURE = 1,
    FAILURE_LOCK = 2,
    FAILURE_NOT_ENOUGH_MONEY = 3,
    FAILURE_NOT_ENOUGH_MATERIAL = 4,
    FAILURE_EXCESS_ITEM = 5,
  };

  int8 result{};  // RESULT
  int32 money{};  // what is left
  ItemPacket item;
};

}  // namespace morva
