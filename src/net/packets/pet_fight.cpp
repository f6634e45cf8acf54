/*
 * Emits Wire's members for what the accompanying pet does: it attacks, heals, takes damage, finds
 * items and gains experience.
 */
#include "net/packets/pet_fight.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<PetAttackPacketRes>;
template struct Wire<PetHealPacket>;
template struct Wire<PetHealPacketRes>;
template struct Wire<PetDamagePacketRes>;
template struct Wire<PetHpMpChangePacketRes>;
template struct Wire<PetDropItemPacketRes>;
template struct Wire<PetDropItemPacketRes2>;
template struct Wire<ExpChangePetPacket>;

}  // namespace morva
