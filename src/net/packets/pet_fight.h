// What the pet at the player's side does.
#pragma once
#include "net/packets/pet.h"
#include "net/packets/status.h"

namespace morva {

/// The pet attacks. Received as 0xA103.
struct PetAttackPacketRes {
  enum FLAG { FLAG_MAGIC = 1, FLAG_CRITICAL = 2, FLAG_HIT = 4 };

  int32 monsterUuid{};
  int32 dmg{};
  int16 flag{};  // FLAG
};

/// The pet shall heal itself (1) or the player (2). Sent as 0xA104.
struct PetHealPacket {
  int8 targetType{};
};

/// The pet heals. Received as 0xA104.
struct PetHealPacketRes {
  int32 heal{};
  int8 targetType{};  // 1 itself, 2 the player
};

/// The pet is hurt. Received as 0xA105.
struct PetDamagePacketRes {
  enum TYPE { TYPE_NORMAL = 0, TYPE_CRITICAL = 1, TYPE_DEVOTION = 2 };

  int32 uuid{};
  int32 dmg{};
  int32 hp{};
  int16 type{};  // TYPE
};

/// The pet's HP and MP. Received as 0xA1A0.
struct PetHpMpChangePacketRes {
  std::vector<HpMpChangePacketRes> array;
};

/// The pet found an item. Received as 0xA107.
struct PetDropItemPacketRes {
  int32 itemID{};
};

/// The pet found an item, with what its name shows. Received as 0xA108.
struct PetDropItemPacketRes2 {
  int32 itemID{};
  int16 slotNum{};
  int32 star{};
};

/// The pet gains experience and affection. Received as 0xA1A2.
struct ExpChangePetPacket {
  PetMorvaStatusPacket status;
  int32 exp{};  // gained, as love
  int32 love{};
};

}  // namespace morva
