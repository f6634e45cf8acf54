/*
 * Sends orders for pets in two manners. Accompanying, returning and instructing go through
 * askAndSettle and give the caller an answer to await, while attacking and healing are sent with
 * no answer awaited here.
 */
#include "net/requests/pet_fight.h"

#include "net/deed.h"
#include "net/packets/account.h"
#include "net/packets/pet_fight.h"

namespace morva {
Settling<PetMorvaStatusPacket> RequestPetAccompany(int32 uuid, CancelToken token) {
  return askAndSettle<PetMorvaStatusPacket>(PI_PetAccompany, AvatarUuidPacket{uuid}, kPatience,
                                            std::move(token), kStoredAlready, kToldOnlyOnce);
}

Settling<ResultPacket> RequestPetReturn(CancelToken token) {
  return askAndSettle<ResultPacket>(PI_PetReturn, ZeroPacket{}, kPatience, std::move(token),
                                    kStoredAlready, kToldOnlyOnce);
}

Settling<ResultPacket> RequestPetInstruct(const PetInstructData& orders, CancelToken token,
                                          std::function<void()> obeyed) {
  // The callback moves into the settling step and can outlive the caller's wait, so whatever it
  // captures must live as long.
  return askAndSettle<ResultPacket>(orders, kPatience, std::move(token),
                                    ifGranted(std::move(obeyed)), kToldOnlyOnce);
}

void SendPetAttack(int32 monster) { send(PI_PetAttack, AvatarUuidPacket{monster}); }
void SendPetHeal(PetHealPacket::TARGET whom) { send(PetHealPacket{int8(whom)}); }

}  // namespace morva
