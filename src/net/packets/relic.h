// Relic crystals, and the glass that they are set into.
#pragma once
#include "net/packets/item.h"

namespace morva {

constexpr PacketIdToClient PI_GenerateRelicCrystaNormal{0x2530, kOneAtATime};
constexpr PacketIdToClient PI_GenerateRelicCrystaSelect{0x2531, kOneAtATime};
constexpr PacketIdToClient PI_GenerateRelicCrystaFaded{0x2532, kOneAtATime};
constexpr PacketIdToClient PI_RelicInfo{0xB200, kAnswered};
constexpr PacketIdToClient PI_RelicCrystalSet{0xB201, kOneAtATime};
constexpr PacketIdToClient PI_RelicCrystalUnset{0xB202, kOneAtATime};
constexpr PacketIdToClient PI_RelicGlassUnlock{0xB203, kOneAtATime};
constexpr PacketIdToClient PI_RelicCrystalDestroy{0xB204, kOneAtATime};
constexpr PacketIdToClient PI_RelicCrystalNewColor{0xB205, kOneAtATime};
constexpr PacketIdToClient PI_RelicCrystalNewType{0xB206, kOneAtATime};
constexpr PacketIdToClient PI_RelicCrystalToItem{0xB207, kOneAtATime};
constexpr PacketIdToClient PI_RelicCrystalMove{0xB208, kOneAtATime};
constexpr PacketIdToClient PI_RelicItemUseResultMes{0xB209, kAnswered};
constexpr PacketIdToClient PI_RelicCrystalUnsetByJob{0xB210, kAnswered};
constexpr PacketIdToClient PI_RelicGlassSetType{0xB211, kOneAtATime};
constexpr PacketIdToClient PI_RelicGlassGetType{0xB212, kAnswered};
constexpr PacketIdToClient PI_RelicCrystaAllPickup{0xB213, kOneAtATime};

/// A crystal, to be changed or as it now is. Received as 0xB205, 0xB206, 0xB209; sent as 0xB205,
/// 0xB206, 0xB207.
struct RelicCrystalPacket {
  int32 crystId{};  // -1 if that failed
  int16 type{};
  int16 color{};
  friend bool operator==(const RelicCrystalPacket&, const RelicCrystalPacket&) = default;
};

struct RelicCrystalItemPacket {
  int32 crystId{};
  int16 type{};
  int16 color{};
  int16 num{};
};

/// A crystal on the glass, to be set there or taken off. Sent as 0xB201, 0xB202. Received in lists
/// as 0xB210.
struct RelicCrystalSettingItemPacket {
  int32 crystId{};
  int16 type{};
  int16 color{};
  int8 x{};
  int8 y{};
  int8 rotation{};
  friend bool operator==(const RelicCrystalSettingItemPacket&,
                         const RelicCrystalSettingItemPacket&) = default;
};

struct RelicGlassPacket {
  int32 size{};
  int32 point{};
};

/// All crystals, on the glass and off it. Received.
struct RelicInfoPacketRes {
  static constexpr auto id = PI_RelicInfo;
  Compressed<RelicCrystalItemPacket> relicCrystalItemListPacket;
  RelicGlassPacket relicGlassPacket;
  Compressed<RelicCrystalSettingItemPacket> relicCrystalSettingItemListPacket;
};

/// The player breaks a crystal for points. Sent.
struct RelicCrystalDestroyPacket {
  static constexpr auto id = PI_RelicCrystalDestroy;
  RelicCrystalPacket relicCrystalPacket;
  int32 itemUuidPacket{};  // the item that helps
};

/// What breaking a crystal brought. Received.
struct RelicCrystalDestroyPacketRes {
  static constexpr auto id = PI_RelicCrystalDestroy;
  int32 result{};  // 0 success, 1 great success, -1 failure
  int32 pointDelta{};
  int32 pointDeltaActual{};  // what the player gets
};

/// The player moves or turns a crystal on the glass. Sent.
struct RelicCrystalMovePacket {
  static constexpr auto id = PI_RelicCrystalMove;
  RelicCrystalSettingItemPacket old;
  int8 xNew{};
  int8 yNew{};
  int8 rotationNew{};
};

/// The player takes another glass. Sent.
struct RelicGlassSetTypePacket {
  static constexpr auto id = PI_RelicGlassSetType;
  int8 type{};
};

/// Somebody's glass. Received.
struct RelicGlassGetTypePacket {
  static constexpr auto id = PI_RelicGlassGetType;
  int32 avatarUuid{};
  int8 type{};  // read it unsigned
};

/// The player makes a crysta. Sent as 0x2530, 0x2531, 0x2532.
struct GenerateRelicCrystaPacket {
  int32 missionID{};
  int32 elementID{};
  int32 memoryID{};
  int32 generateRelicCrystaID{};
  int32 type{};
};

/// The crysta that the player made. Received as 0x2530, 0x2531, 0x2532.
struct GenerateRelicCrystaPacketRes {
  enum RESULT {
    SUCCESS = 0,
    FAILURE = 1,
    FAILURE_NOT_ENOUGH_MATERIAL = 2,
    FAILURE_EXCESS_ITEM = 3,
  };

  int8 result{};  // RESULT
  ItemPacket item;
};

}  // namespace morva
