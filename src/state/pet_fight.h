// What has happened to the pets at the player's side.
#pragma once
#include <variant>
#include <vector>

#include "net/packets/pet_fight.h"

namespace morva {

/// The server has sent the pet home.
struct PetIsSentHome {};
using PetReport = std::variant<PetInstructStatusPacket, PetMorvaStatusPacket, PetIsSentHome,
                               PetAttackPacketRes, PetDamagePacketRes, PetHealPacketRes,
                               PetHpMpChangePacketRes, ExpChangePetPacket, PetDropItemPacketRes2>;

/// To be read, in order, by whoever shows them.
struct PetsInField {
  std::vector<PetReport> reports;

  void atLogin() { *this = {}; }
};

}  // namespace morva
