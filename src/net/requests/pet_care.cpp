/*
 * Asks the server for deeds done to pets and repeats each granted one on the client's copy of the
 * herd. A settling callback finds the pet by uuid, changes it and takes the price, unless the
 * arrival was read anew and the balance already has it in. The function passed after it reads the
 * affected state again: the bag, the points or the storage. Then the answer is boiled down to what
 * the caller needs, such as a uuid or a bool. The callbacks hold uuids and not pointers, since the
 * herd can change while an answer is on its way.
 */
#include "net/requests/pet_care.h"

#include "foundation/localized_text.h"
#include "net/deed.h"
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
/// What is read anew has the payment in it.
void pay(int32 points, const Arrival& answer) {
  // Subtracting here as well would charge twice: after a deed for 100, a balance of 400 that was
  // read anew would drop to 300.
  if (!answer.isReadAnew) customer().part<IslandState>().islandPoints -= points;
}
void readPoints() { send(PI_IslandPoint); }
/// What was eaten is no longer in the bag.
void readMeal() {
  readPoints();
  SendItemList();
}
// Both halves of a deposit or a pick-up: the status, for the money, and the list of stored pets.
void readStorage() {
  send(PI_StatusList);
  RequestStoredPets({});
}

/// Without a level it is a refusal.
constexpr auto kIsPet = [](const IslandPetStatusPacket& answer) {
  // Both are needed: level 5 with uuid 0 is still a no.
  return answer.status.status.lv > 0 && answer.status.status.uuid;
};
constexpr auto kIsMade = [](const PetSynthesizePacketRes& answer) {
  return SynthesisResult(answer.result) == SynthesisResult::MADE;
};
constexpr auto kIsLearnt = [](const PetEggSkillPacketRes& answer) { return answer.skillID > 0; };

/// A deed's name, and the pet's: several may have been asked for.
std::string deedOf(int32 pet, const char* deed) {
  // The name is looked up when this is called, so for most deeds it is the one that the pet had
  // when the deed was asked for. A pet that isn't in the herd, or has no name, gets the bare deed.
  const auto* found = herd().find(pet);
  const std::string name = found ? found->status.status.name : "";
  return name.empty() ? deed : fmt::format("[{}] {}", name, getRString(deed));
}

}  // namespace

Deed<int32> RequestHatching(int32 egg, CancelToken token) {
  // The settling step ignores the answer and asks for the bag in either case, so a refusal also
  // brings the bag up to date. The herd isn't touched here.
  return askAndSettle<PetHatchOutPacketRes>(
             PetHatchOutPacket{egg}, kPatience, std::move(token),
             [](const PetHatchOutPacketRes&) { SendItemList(); }, SendItemList)
      .named("pet_hatching"_text)
      .as([](const auto& answer) {
        // Any result but 0 gives 0, even if the packet carries a pet.
        return answer->result == 0 ? answer->pet.status.status.uuid : 0;
      });
}

Deed<int32> RequestWildPet(CancelToken token) {
  return askAndSettle<PetBaseIslandStatusPacket>(PI_WildPetKeep, ZeroPacket{}, kPatience,
                                                 std::move(token), kStoredAlready, kToldOnlyOnce)
      .named("wild_pet_stays"_text,
             [](const PetBaseIslandStatusPacket& answer) { return answer.status.uuid != 0; })
      .as([](const auto& answer) { return answer->status.uuid; });
}

Deed<Synthesis> RequestSynthesis(PetSynthesizePacket wish, CancelToken token) {
  using enum SynthesisResult;
  const auto settle = [=](const PetSynthesizePacketRes& answer, const Arrival& arrival) {
    const auto result = SynthesisResult(answer.result);
    // A refusal or an unknown number costs nothing and leaves both pets alone.
    if (result != MADE && result != FAILED) return;
    // Comes before the two outcomes part, because a failed attempt costs the points too.
    pay(kSynthesisCost, arrival);
    // After a failure both pets stay, and only the material's record is brought up to date from
    // the answer.
    if (result == FAILED) return void(herd().update(wish.materialuuid, answer.status));
    // After a success both parents go and one pet comes: 11 as base and 12 as material leave the
    // herd, and the pet in the answer joins it.
    herd().remove(wish.baseuuid);
    herd().remove(wish.materialuuid);
    herd().add(newborn(answer.status));
  };
  return askAndSettle<PetSynthesizePacketRes>(PI_PetSynthesize, wish, kPatience, std::move(token),
                                              settle, readPoints)
      .named("isl_pet_menu_mix"_text, kIsMade)
      .as([](const auto& answer) -> Synthesis {
        // Keeps the cast below to MADE and FAILED. With FAILED at 1, an answer of 2 or of -1 ends
        // here and becomes the default, REFUSED with pet 0.
        if (answer->result < 0 || answer->result > int8(FAILED)) return {};
        // The uuid is filled in for FAILED as well, so look at the result before using the pet.
        return {SynthesisResult(answer->result), answer->status.status.uuid};
      });
}

Deed<bool> RequestPetName(int32 pet, std::string name, CancelToken token) {
  return isGranted(askAndFollow(
                       PI_PetRename, PetRenamePacket{pet, name}, kPatience, std::move(token),
                       [=] {
                         auto* renamed = herd().find(pet);
                         // The pet may have left the herd between the question and the answer;
                         // then there is nothing to rename.
                         if (!renamed) return;
                         renamed->status.status.name = name;
                         // Clears the one bit for renaming and leaves the rest of the type as it
                         // is.
                         renamed->status.type &= ~PetBaseIslandStatusPacket::RENAME;
                       },
                       kToldOnlyOnce)
                       .named(deedOf(pet, "isl_pet_menu_rename"_text)));
}

Deed<bool> RequestPetTraining(int32 pet, int8 training, CancelToken token) {
  return isGranted(askAndFollow(
                       PI_PetTraningChange, PetTraningChangePacket{pet, training}, kPatience,
                       std::move(token),
                       [=] {
                         auto* trained = herd().find(pet);
                         if (!trained) return;
                         trained->status.traningNo = training;
                         // Only the TRAINED bit goes. FED sits in the same flag and is cleared by
                         // a meal, in RequestPetFood.
                         trained->flag &= ~IslandPetStatusPacket::TRAINED;
                       },
                       kToldOnlyOnce)
                       .named(deedOf(pet, "isl_pet_menu_training"_text)));
}

Deed<bool> RequestPetSkill(int32 pet, int32 egg, CancelToken token) {
  const auto settle = [=](const PetEggSkillPacketRes& answer) {
    auto* taught = herd().find(pet);
    // A skillID of 0 or less is a refusal, and the pet keeps the skill that it had.
    if (taught && answer.skillID > 0) taught->status.status.skill = int16(answer.skillID);
  };
  return askAndSettle<PetEggSkillPacketRes>(PI_PetEggSkill, PetEggSkillPacket{pet, egg}, kPatience,
                                            std::move(token), settle, SendItemList)
      .named(deedOf(pet, "isl_pet_menu_learn"_text), kIsLearnt)
      .as([](const auto& answer) { return kIsLearnt(*answer); });
}

Deed<bool> RequestPetForgetting(int32 pet, CancelToken token) {
  const auto settle = [=](const ResultPacket& answer, const Arrival& arrival) {
    if (answer.result != 0) return;
    // Stands before the lookup, so the points are taken even when the pet is no longer in the
    // herd.
    pay(kForgettingCost, arrival);
    if (auto* forgetful = herd().find(pet)) forgetful->status.status.skill = 0;
  };
  return isGranted(askAndSettle<ResultPacket>(PI_PetSkillForget, AvatarUuidPacket{pet}, kPatience,
                                              std::move(token), settle, readPoints)
                       .named(deedOf(pet, "isl_pet_menu_forgot"_text)));
}

Deed<bool> RequestPetFarewell(int32 pet, CancelToken token) {
  return isGranted(askAndFollow(
                       PI_PetRelease, AvatarUuidPacket{pet}, kPatience, std::move(token),
                       [=] { herd().remove(pet); }, kToldOnlyOnce)
                       .named(deedOf(pet, "isl_pet_menu_faraway"_text)));
}

Deed<Verdict<PetFeedPacketRes>> RequestPetFood(PetFeedPacket meal, CancelToken token) {
  // Copied out before the meal is moved into the request, since the callback needs the uuid later.
  const int32 pet = meal.petuuid;
  return askAndSettle<PetFeedPacketRes>(
             std::move(meal), kPatience, std::move(token),
             [=](const PetFeedPacketRes& answer) {
               // The points are asked for and not computed, and that on a refusal as well.
               readPoints();
               const int32 named = answer.status.status.uuid;  // late, it may be the one before
               // A uuid in the answer wins if the herd knows it; otherwise the pet that was asked
               // for is meant. With 7 asked for, an answer naming 5 goes to pet 5 if it is in the
               // herd, and an answer naming 0 goes to 7.
               const int32 eater = named && herd().find(named) ? named : pet;
               // The unchecked dereference of find below relies on this return.
               if (!herd().update(eater, answer.status)) return;
               auto& fed = *herd().find(eater);
               // Comes after update, so it holds for the pet as the answer has left it. Other bits
               // of the flag stay.
               fed.flag &= ~IslandPetStatusPacket::FED, fed.foodtype = 0;
             },
             readMeal)
      .tellsIfLate([](const PetFeedPacketRes& answer) {
        // Here the name is put together when the late answer comes, from the eater in the answer,
        // and a level above 0 counts as success.
        const auto& eater = answer.status.status;
        logDeed(deedOf(eater.uuid, "isl_pet_menu_food"_text), eater.lv > 0);
      });
}

// The storage

Task<bool> RequestStoredPets(CancelToken token) {
  // The list has two forms, each with its own ID and record type. In either case the bool tells
  // only that an answer came, not how many pets it held.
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

Deed<bool> RequestPetDeposit(int32 pet, int32 ticket, Stored stored, CancelToken token) {
  // The fee is read when the deed is asked for and captured by value, so a change of the fee in
  // the meantime doesn't alter what is paid.
  const auto settle = [=, fee = herd().storingFee()](const ResultPacket& answer,
                                                     const Arrival& arrival) {
    if (answer.result != 0) return;
    // With a fee of 300, a fresh answer without a ticket takes 300. A ticket, or a balance read
    // anew, takes nothing.
    if (!ticket && !arrival.isReadAnew) customer().part<PlayerStatus>().pay(fee);
    herd().store(pet);
    // May be left empty by the caller, and calling an empty std::function throws.
    if (stored) stored();
  };
  return isGranted(askAndSettle<ResultPacket>(PI_DepositStragePet,
                                              DepositStragePetPacket{pet, ticket}, kPatience,
                                              std::move(token), settle, readStorage)
                       .named(deedOf(pet, "pet_into_stable"_text)));
}

Deed<bool> RequestPetPickUp(int32 pet, CancelToken token) {
  return askAndSettle<IslandPetStatusPacket>(PI_PickUpStragePet, AvatarUuidPacket{pet}, kPatience,
                                             std::move(token), kStoredAlready, readStorage)
      .named("pet_out_of_stable"_text, kIsPet)
      .as([](const auto& answer) { return kIsPet(*answer); });
}

// Houses

Deed<bool> RequestPetHouse(ShiftPetHousePacket wish, PetMoved moved, CancelToken token) {
  return isGranted(askAndFollow(
                       PI_ShiftPetHouse, wish, kHouses, std::move(token),
                       [=] {
                         herd().settle(wish.petuuid, PetBaseIslandStatusPacket::HUT);
                         // Called after the herd has changed, so a listener that looks there sees
                         // the new order. It isn't tested first, so the caller must pass a real
                         // function.
                         moved(wish.petuuid);
                       },
                       kToldOnlyOnce)
                       .named("pet_into_house"_text));
}

Deed<bool> RequestStoredPetHouse(ShiftPetHousePacket wish, PetMoved moved, CancelToken token) {
  const auto settle = [=](const IslandPetStatusPacket& answer) {
    if (answer.status.status.lv <= 0) return;
    // The answer and not the wish says who moves in, for the herd and for the listener alike.
    herd().settle(answer.status.status.uuid, PetBaseIslandStatusPacket::HUT);
    moved(answer.status.status.uuid);
  };
  return askAndSettle<IslandPetStatusPacket>(PI_PickUpStragePetToHut, wish, kHouses,
                                             std::move(token), settle, readStorage)
      .named("pet_into_house"_text, kIsPet)
      .as([](const auto& answer) { return kIsPet(*answer); });
}

}  // namespace morva
