// How it shows what a pet at the player's side does, and what befalls it.
#pragma once
#include "net/packets/pet_fight.h"

namespace morva {

class PetMonster;

void showPetAttack(PetMonster& pet, const PetAttackPacketRes& blow);
void showPetDamage(const PetMonster& pet, const PetDamagePacketRes& damage);
void showPetHeal(const PetMonster& pet, const PetHealPacketRes& healed);
/// It learns, too.
void showPetGain(PetMonster& pet, const ExpChangePetPacket& gain);
void showPetDrop(const PetMonster& pet, const PetDropItemPacketRes2& found);

}  // namespace morva
