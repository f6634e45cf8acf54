// Mascots, which a player has many of and sets into 31 places.
#pragma once
#include <array>

#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_MascotPossessionNum{0x8400, kAnswered};
constexpr PacketIdToClient PI_MascotChangeEquip{0x8401, kAnswered};
constexpr PacketIdToClient PI_MascotEquipInfomation{0x8402, kAnswered};
constexpr PacketIdToClient PI_MascotOtherEquipInfo{0x8403, kAnswered};
constexpr PacketIdToClient PI_MascotDispSetting{0x8404, kAnswered};

/// What stands in one place.
struct UnitMascotInformationEquipPacket {
  int32 mascotID{};
  int32 equipNum{};  // how many of it
  int32 bonusType{};

  bool operator==(const UnitMascotInformationEquipPacket&) const = default;
};

/// What stands in each place. Received.
struct MascotInformationEquipPacket {
  static constexpr auto id = PI_MascotEquipInfomation;
  static constexpr int32 MASCOT_EQUIP_PARTMAX = 31;

  std::array<UnitMascotInformationEquipPacket, MASCOT_EQUIP_PARTMAX> place{};

  bool operator==(const MascotInformationEquipPacket&) const = default;
};

/// The player sets the mascots anew. Sent.
struct MascotEquipChangePacket {
  static constexpr auto id = PI_MascotChangeEquip;
  int32 avatarUuid{};
  MascotInformationEquipPacket equipData;
};

/// Another player's mascots. Received.
struct MascotOtherEquipInfomationPacket {
  static constexpr auto id = PI_MascotOtherEquipInfo;
  int32 otherAvatarUuid{};
  MascotInformationEquipPacket otherEquip;
};

struct MascotEquipableNumPacketUnit {
  int32 mascotID{};
  int32 mascotNum{};
};

/// How many of each mascot the player has. Received.
struct MascotEquipableNumPacket {
  static constexpr auto id = PI_MascotPossessionNum;
  std::vector<MascotEquipableNumPacketUnit> array;
};

/// Whose mascots the player wants to see. Sent.
struct MascotDispSettingPacket {
  static constexpr auto id = PI_MascotDispSetting;
  int8 flag{};  // 0 all, 1 the party's, 2 those of others, 4 none
};

struct MascotUpdatePossessionNumPacket {
  int32 customerUuid{};
  int32 macotID{};
  int32 addNum{};
};

struct MascotGetInformationEquipPacket {
  int32 customerUuid{};
  int32 avatarUuid{};
};

}  // namespace morva
