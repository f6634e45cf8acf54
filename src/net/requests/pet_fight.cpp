#include "net/requests/pet_fight.h"

#include "net/follow.h"
#include "net/packets/account.h"
#include "net/packets/pet_fight.h"

namespace morva {
namespace {

constexpr Patience kPetPatience{10};

}  // namespace

Task<Reply<PetMorvaStatusPacket>> RequestPetAccompany(int32 uuid, CancelToken token) {
  return ask<PetMorvaStatusPacket>(PI_PetAccompany, AvatarUuidPacket{uuid}, kPetPatience,
                                   std::move(token));
}

Task<Reply<ResultPacket>> RequestPetReturn(CancelToken token) {
  return ask<ResultPacket>(PI_PetReturn, kPetPatience, std::move(token));
}

Task<Reply<ResultPacket>> RequestPetInstruct(const PetInstructData& orders, CancelToken token,
                                             std::function<void()> obeyed) {
  return askAndSettle<ResultPacket>(orders, kPetPatience, std::move(token),
                                    ifGranted(std::move(obeyed)), kToldOnlyOnce);
}

void SendPetAttack(int32 monster) { send(PI_PetAttack, AvatarUuidPacket{monster}); }
void SendPetHeal(PetHealPacket::TARGET whom) { send(PetHealPacket{int8(whom)}); }

}  // namespace morva
