// The pets on the island, and in their storage.
#include "net/packets/pet_care.h"

#include "net/on.h"
#include "state/customer.h"
#include "state/pet_care.h"

namespace morva {
namespace {

PetCare& care() { return customer().part<PetCare>(); }

void RecieveIslandPetList(const IslandPetListPacketRes& all) { care().pets = all.list; }
const auto list = on<RecieveIslandPetList>();

void RecievePetHungryTime(const IslandPetHungryTimeNoticePacket& notice) {
  care().hungerHours = notice.time;
}
const auto hunger = on<RecievePetHungryTime>();

void RecieveIslandPetTraningResult(const PetTraningResultsPacketRes& news) {
  auto& results = care().results;
  results.insert(results.end(), news.array.begin(), news.array.end());
}
const auto results = on<RecieveIslandPetTraningResult>();

void RecieveIslandPetHatchOut(const PetHatchOutPacketRes& answer) {
  if (answer.result == 0) care().add(newborn(answer.pet.status));
}
const auto hatching = on<RecieveIslandPetHatchOut>();

// The wild pet

void RecieveIslandWildPetResidence(const ZeroPacket&) { care().isWooed = true; }
const auto residence = on<RecieveIslandWildPetResidence>(PI_WildPetResidence);

/// It is full, and has a name and a home now.
void RecieveIslandWildKeep(const PetBaseIslandStatusPacket& pet) {
  if (pet.status.uuid == 0) return;
  care().forgetGuest();
  care().add({.status = pet, .flag = IslandPetStatusPacket::TRAINED});
}
const auto keeping = on<RecieveIslandWildKeep>();

void RecieveIslandWildPetChange(const ChangeWildPetPacket& next) {
  care().nextGuest = WildPetStatus{.id = int16(next.wildpetid), .foodType = PetCare::kStarving};
}
const auto guestsChange = on<RecieveIslandWildPetChange>();

// The storage

void RecievePetStorageMax(const PetStorageMaxPacketRes& size) {
  care().storageSize = size.storageMax;
}
const auto storedPetsMost = on<RecievePetStorageMax>();

void RecieveIslandPetStorageList(const StragePetListStatusVector& all) {
  care().stored = all.array;
}
const auto storedPets = on<RecieveIslandPetStorageList>();

void RecieveIslandPetStorageListCompression(const Compressed<StragePetListStatus>& all) {
  care().stored = all;
}
const auto storedPetsAtOnce =
    on<RecieveIslandPetStorageListCompression>(PI_PetStrageListCompression);

/// Onto the island, or into a house.
void RecieveIslandPickUpPet(const IslandPetStatusPacket& pet) {
  if (pet.status.status.lv > 0) care().pickUp(pet);
}
const auto pickUp = on<RecieveIslandPickUpPet>(PI_PickUpStragePet, PI_PickUpStragePetToHut);

}  // namespace
}  // namespace morva
