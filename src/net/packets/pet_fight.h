// What the pet at the player's side does.
#pragma once
#include "net/packets/pet.h"
#include "net/packets/status.h"

namespace morva {

constexpr PacketIdToClient PI_PetAttack{0xA103, kAnswered};
constexpr PacketIdToClient PI_PetHeal{0xA104, kAnswered};
constexpr PacketIdToClient PI_PetDamage{0xA105, kAnswered};
constexpr PacketIdToClient PI_PetReturn{0xA106, kSettled};
constexpr PacketIdToClient PI_PetDropItem{0xA107, kAnswered};
constexpr PacketIdToClient PI_PetDropItem2{0xA108, kAnswered};
constexpr PacketIdToClient PI_PetHpMpChange{0xA1A0, kAnswered};
constexpr PacketIdToClient PI_PetExp{0xA1A2, kAnswered};
constexpr PacketIdToClient PI_PetHeartyAppetite{0xA1A3, kUnanswered};

/// The pet attacks. Received.
struct PetAttackPacketRes {
  static constexpr auto id = PI_PetAttack;
  enum FLAG { FLAG_MAGIC = 1, FLAG_CRITICAL = 2, FLAG_HIT = 4 };

  int32 monsterUuid{};
  int32 dmg{};
  int16 flag{};  // FLAG
};

/// The pet shall heal itself or the player. Sent.
struct PetHealPacket {
  static constexpr auto id = PI_PetHeal;
  enum TARGET { TARGET_ME = 1, TARGET_MASTER = 2 };

  int8 targetType{};  // TARGET
};

/// The pet heals. Received.
struct PetHealPacketRes {
  static constexpr auto id = PI_PetHeal;
  int32 heal{};
  int8 targetType{};  // PetHealPacket::TARGET
};

/// The pet is hurt. Received.
struct PetDamagePacketRes {
  static constexpr auto id = PI_PetDamage;
  enum TYPE { TYPE_NORMAL = 0, TYPE_CRITICAL = 1, TYPE_DEVOTION = 2 };

  int32 uuid{};
  int32 dmg{};
  int32 hp{};
  int16 type{};  // TYPE
};

/// The pet's HP and MP. Received.
struct PetHpMpChangePacketRes {
  static constexpr auto id = PI_PetHpMpChange;
  std::vector<HpMpChangePacketRes> array;
};

/// The pet found an item. Received.
struct PetDropItemPacketRes {
  static constexpr auto id = PI_PetDropItem;
  int32 itemID{};
};

/// The pet found an item, with what its name shows. Received.
struct PetDropItemPacketRes2 {
  static constexpr auto id = PI_PetDropItem2;
  int32 itemID{};
  int16 slotNum{};
  int32 star{};
};

/// The pet gains experience and affection. Received.
struct ExpChangePetPacket {
  static constexpr auto id = PI_PetExp;
  PetMorvaStatusPacket status;
  int32 exp{};  // gained, as love
  int32 love{};
};

}  // namespace morva
