// What the pets at the player's side are asked to do.
#pragma once
#include "net/deed.h"
#include "net/packets/pet_fight.h"

namespace morva {

/// In place of the one that is there.
Deed<Verdict<PetMorvaStatusPacket>> RequestPetAccompany(int32 uuid, CancelToken token);
Deed<Verdict<ResultPacket>> RequestPetReturn(CancelToken token);
/// `obeyed` hears of it however late the server agrees.
Deed<Verdict<ResultPacket>> RequestPetInstruct(const PetInstructData& orders, CancelToken token,
                                               std::function<void()> obeyed);
void SendPetAttack(int32 monster);
void SendPetHeal(PetHealPacket::TARGET whom);

}  // namespace morva
