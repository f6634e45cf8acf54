// What the pets at the player's side are asked to do.
#pragma once
#include "net/deed.h"
#include "net/packets/pet_fight.h"

namespace morva {

/// In place of the one that is there. A record without a uuid is a no.
Settling<PetMorvaStatusPacket> RequestPetAccompany(int32 uuid, CancelToken token);
Settling<ResultPacket> RequestPetReturn(CancelToken token);
/// `obeyed` hears of it however late the server agrees.
Settling<ResultPacket> RequestPetInstruct(const PetInstructData& orders, CancelToken token,
                                          std::function<void()> obeyed);
void SendPetAttack(int32 monster);
void SendPetHeal(PetHealPacket::TARGET whom);

}  // namespace morva
