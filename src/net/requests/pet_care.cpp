#include "net/requests/pet_care.h"

#include "net/follow.h"
#include "net/packets/account.h"
#include "net/packets/pet_care.h"
#include "net/requests/bag.h"
#include "state/customer.h"
#include "state/island.h"
#include "state/pet_care.h"
#include "state/settings/feature_config.h"
#include "state/status.h"

namespace morva {
namespace {

constexpr Patience kHouses = 30, kStorage = 30;

PetCare& herd() { return customer().part<PetCare>(); }
void pay(int32 points) { customer().part<IslandState>().islandPoints -= points; }
void readPoints() { send(PI_IslandPoint); }
void readStorage() {
  send(PI_StatusList);
  RequestStoredPets({});
}

/// Without a level it is a refusal.
bool isPet(const Reply<IslandPetStatusPacket>& answer) {
  return answer && answer->status.status.lv > 0 && answer->status.status.uuid;
}

}  // namespace

Task<int32> RequestHatching(int32 egg, CancelToken token) {
  const auto answer = co_await askAndSettle<PetHatchOutPacketRes>(
                          PetHatchOutPacket{egg}, kPatience, token, kStoredAlready, SendItemList)
                          .showsItself();
  co_return answer && answer->result == 0 ? answer->pet.status.status.uuid : 0;
}

Task<int32> RequestWildPet(CancelToken token) {
  const auto answer =
      co_await askAndSettle<PetBaseIslandStatusPacket>(PI_WildPetKeep, ZeroPacket{}, kPatience,
                                                       token, kStoredAlready, kToldOnlyOnce)
          .showsItself();
  co_return answer ? answer->status.uuid : 0;
}

Task<Synthesis> RequestSynthesis(PetSynthesizePacket wish, CancelToken token) {
  using enum SynthesisResult;
  const auto settle = [=](const PetSynthesizePacketRes& answer) {
    const auto result = SynthesisResult(answer.result);
    if (result != MADE && result != FAILED) return;
    pay(kSynthesisCost);
    if (result == FAILED) return void(herd().update(wish.materialuuid, answer.status));
    herd().remove(wish.baseuuid);
    herd().remove(wish.materialuuid);
    herd().add(newborn(answer.status));
  };
  const auto answer = co_await askAndSettle<PetSynthesizePacketRes>(
                          PI_PetSynthesize, wish, kPatience, token, settle, readPoints)
                          .showsItself();
  if (!answer || answer->result < 0 || answer->result > int8(FAILED)) co_return {};
  co_return {SynthesisResult(answer->result), answer->status.status.uuid};
}

Task<bool> RequestPetName(int32 pet, std::string name, CancelToken token) {
  return isGranted(askAndFollow(
                       PI_PetRename, PetRenamePacket{pet, name}, kPatience, std::move(token),
                       [=] {
                         auto* renamed = herd().find(pet);
                         if (!renamed) return;
                         renamed->status.status.name = name;
                         renamed->status.type &= ~PetBaseIslandStatusPacket::RENAME;
                       },
                       kToldOnlyOnce)
                       .showsItself());
}

Task<bool> RequestPetTraining(int32 pet, int8 training, CancelToken token) {
  return isGranted(askAndFollow(
                       PI_PetTraningChange, PetTraningChangePacket{pet, training}, kPatience,
                       std::move(token),
                       [=] {
                         auto* trained = herd().find(pet);
                         if (!trained) return;
                         trained->status.traningNo = training;
                         trained->flag &= ~IslandPetStatusPacket::TRAINED;
                       },
                       kToldOnlyOnce)
                       .showsItself());
}

Task<bool> RequestPetSkill(int32 pet, int32 egg, CancelToken token) {
  const auto settle = [=](const PetEggSkillPacketRes& answer) {
    auto* taught = herd().find(pet);
    if (taught && answer.skillID > 0) taught->status.status.skill = int16(answer.skillID);
  };
  const auto answer =
      co_await askAndSettle<PetEggSkillPacketRes>(PI_PetEggSkill, PetEggSkillPacket{pet, egg},
                                                  kPatience, token, settle, kToldOnlyOnce)
          .showsItself();
  co_return answer && answer->skillID > 0;
}

Task<bool> RequestPetForgetting(int32 pet, CancelToken token) {
  return isGranted(askAndFollow(
                       PI_PetSkillForget, AvatarUuidPacket{pet}, kPatience, std::move(token),
                       [=] {
                         pay(kForgettingCost);
                         if (auto* forgetful = herd().find(pet)) forgetful->status.status.skill = 0;
                       },
                       readPoints)
                       .showsItself());
}

Task<bool> RequestPetFarewell(int32 pet, CancelToken token) {
  return isGranted(askAndFollow(
                       PI_PetRelease, AvatarUuidPacket{pet}, kPatience, std::move(token),
                       [=] { herd().remove(pet); }, kToldOnlyOnce)
                       .showsItself());
}

Task<Reply<PetFeedPacketRes>> RequestPetFood(PetFeedPacket meal, CancelToken token) {
  const int32 pet = meal.petuuid;
  return askAndSettle<PetFeedPacketRes>(
             std::move(meal), kPatience, std::move(token),
             [=](const PetFeedPacketRes& answer) {
               if (!herd().update(pet, answer.status)) return;
               auto& fed = *herd().find(pet);
               fed.flag &= ~IslandPetStatusPacket::FED, fed.foodtype = 0;
             },
             kToldOnlyOnce)
      .showsItself();
}

// The storage

Task<bool> RequestStoredPets(CancelToken token) {
  if (featureConfig().isUseWorldIntegration == 1)
    co_return bool(co_await ask<Compressed<StragePetListStatus>>(PI_PetStrageListCompression,
                                                                 kStorage, token));
  co_return bool(co_await ask<StragePetListStatusVector>(PI_PetStrageList, kStorage, token));
}

Task<bool> RequestPetStorageSize(CancelToken token) {
  co_return bool(co_await ask<PetStorageMaxPacketRes>(PI_PetStorageMax, kPatience, token));
}

Task<Reply<StragePetStatus>> RequestStoredPet(int32 pet, CancelToken token) {
  return ask<StragePetStatus>(PI_ReadStragePetStatus, AvatarUuidPacket{pet}, kPatience,
                              std::move(token));
}

Task<bool> RequestPetDeposit(int32 pet, int32 ticket, CancelToken token) {
  return isGranted(askAndFollow(
                       PI_DepositStragePet, DepositStragePetPacket{pet, ticket}, kPatience,
                       std::move(token),
                       [=] {
                         if (!ticket) customer().part<PlayerStatus>().pay(herd().storingFee());
                         herd().store(pet);
                       },
                       readStorage)
                       .showsItself());
}

Task<bool> RequestPetPickUp(int32 pet, CancelToken token) {
  co_return isPet(co_await askAndSettle<IslandPetStatusPacket>(PI_PickUpStragePet,
                                                               AvatarUuidPacket{pet}, kPatience,
                                                               token, kStoredAlready, readStorage)
                      .showsItself());
}

// Houses

Task<bool> RequestPetHouse(ShiftPetHousePacket wish, int32 before, PetMoved moved,
                           CancelToken token) {
  return isGranted(askAndFollow(
                       PI_ShiftPetHouse, wish, kHouses, std::move(token),
                       [=] {
                         herd().settle(before, PetBaseIslandStatusPacket::FREE);
                         herd().settle(wish.petuuid, PetBaseIslandStatusPacket::HUT);
                         moved(wish.petuuid);
                       },
                       kToldOnlyOnce)
                       .showsItself());
}

Task<bool> RequestStoredPetHouse(ShiftPetHousePacket wish, PetMoved moved, CancelToken token) {
  const auto settle = [=](const IslandPetStatusPacket& answer) {
    if (answer.status.status.lv <= 0) return;
    herd().settle(answer.status.status.uuid, PetBaseIslandStatusPacket::HUT);
    moved(answer.status.status.uuid);
  };
  co_return isPet(co_await askAndSettle<IslandPetStatusPacket>(PI_PickUpStragePetToHut, wish,
                                                               kHouses, token, settle, readStorage)
                      .showsItself());
}

}  // namespace morva
