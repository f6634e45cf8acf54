// The pets on the island, and in their storage.
#include "net/packets/pet_care.h"

#include "net/on.h"
#include "state/pet_care.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

void RecieveIslandPetList(const IslandPetListPacketRes& all) { petCare().list(all.list); }
const auto list = on<RecieveIslandPetList>();

void RecievePetHungryTime(const IslandPetHungryTimeNoticePacket& notice) {
  petCare().hungerHours = notice.time;
}
const auto hunger = on<RecievePetHungryTime>();

void RecieveIslandPetTraningResult(const PetTraningResultsPacketRes& news) {
  // Each result is applied by itself and in the packet's order, so several for one pet build on
  // each other.
  for (const auto& result : news.array) petCare().train(result);
}
const auto results = on<RecieveIslandPetTraningResult>();

void RecieveIslandPetHatchOut(const PetHatchOutPacketRes& answer) {
  // A pet is added only when the result is 0. The answer holds just its status, from which
  // newborn() makes the full entry.
  if (answer.result == 0) petCare().add(newborn(answer.pet.status));
}
const auto hatching = on<RecieveIslandPetHatchOut>();

// The wild pet

void RecieveIslandWildPetResidence(const ZeroPacket&) { petCare().isWooed = true; }
const auto residence = on<RecieveIslandWildPetResidence>(PI_WildPetResidence);

/// It is full, and has a name and a home now.
void RecieveIslandWildKeep(const PetBaseIslandStatusPacket& pet) {
  // A uuid of 0 means that no pet was kept, so the guest has to stay as it is.
  if (pet.status.uuid == 0) return;
  // The wild pet stops being the guest and becomes one of the island's own, marked TRAINED.
  // Leaving out this step would keep it in both roles.
  petCare().forgetGuest();
  petCare().add({.status = pet, .flag = IslandPetStatusPacket::TRAINED});
}
const auto keeping = on<RecieveIslandWildKeep>();

void RecieveIslandWildPetChange(const ChangeWildPetPacket& next) {
  // With the feature off the announced change is ignored. Otherwise the pet is only noted as the
  // next guest, starving, and the present one isn't replaced here.
  if (featureConfig().isChangeWildPet != 1) return;
  petCare().nextGuest = WildPetStatus{.id = int16(next.wildpetid), .foodType = PetCare::kStarving};
}
const auto guestsChange = on<RecieveIslandWildPetChange>();

// The storage

void RecievePetStorageMax(const PetStorageMaxPacketRes& size) {
  petCare().storageSize = size.storageMax;
}
const auto storedPetsMost = on<RecievePetStorageMax>();

void RecieveIslandPetStorageList(const StragePetListStatusVector& all) {
  // The plain list and the compressed one below both end in listStored(), so what is done with
  // stored pets belongs there and not in either handler.
  petCare().listStored(all.array);
}
const auto storedPets = on<RecieveIslandPetStorageList>();

void RecieveIslandPetStorageListCompression(const Compressed<StragePetListStatus>& all) {
  petCare().listStored(all);
}
const auto storedPetsAtOnce =
    on<RecieveIslandPetStorageListCompression>(PI_PetStrageListCompression);

// Those that another world's storage held, when worlds become one

void RecieveIslandCheckImportPetStorage(const CheckEmigratePetStorage& answer) {
  // A negative number is no count, and the former one stays. 0 is a real answer and is stored.
  if (answer.importNum >= 0) petCare().storedElsewhere = answer.importNum;
}
const auto petsElsewhere = on<RecieveIslandCheckImportPetStorage>();

void RecieveIslandImportPetStorage(const EmigratePetStoragePacket& answer) {
  // Only -1 means failure here, unlike the handlers above where success is 0. Any other result
  // stores the count.
  if (answer.result != -1) petCare().broughtHere = answer.importedNum;
}
const auto petsBroughtHere = on<RecieveIslandImportPetStorage>();

/// Onto the island, or into a house.
void RecieveIslandPickUpPet(const IslandPetStatusPacket& pet) {
  // A level of 0 or less means that the packet holds no pet to pick up, so nothing moves. Both
  // packets, for the island and for a house, pass this check.
  if (pet.status.status.lv > 0) petCare().pickUp(pet);
}
const auto pickUp = on<RecieveIslandPickUpPet>(PI_PickUpStragePet, PI_PickUpStragePetToHut);

}  // namespace
}  // namespace morva
