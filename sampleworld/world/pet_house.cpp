// Pets' houses on the islands, and who lives there. A house's thing names its pet.
#include "net/packets/pet_care.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/island.h"
#include "sampleworld/world/pet_care.h"

namespace morva::sample {
namespace {

using Home = PetBaseIslandStatusPacket;
constexpr int32 kPetHouse = 51051, kTrainingHouse = 51052;
bool isPetHouse(int32 item) { return item == kPetHouse || item == kTrainingHouse; }

/// Only Mira has any, once, standing or packed. The first of her pets that needs a house is in
/// training.
void buildPetHouses(Person& who) {
  auto& islands = who.part<Islands>();
  auto& things = islands.at(1).things;
  // The one kind stands for both houses, since they are built together. Packed ones are looked for
  // too, or packing them would bring new ones at the next entering.
  if (who.figure.name != "Mira" ||
      std::ranges::count(things, kPetHouse, &ArangeObjectPacket::itemID) ||
      std::ranges::count(islands.paid, kPetHouse, &IslandBillingObject::itemID))
    return;
  const auto& pets = who.part<IslandPets>().pets;
  const auto inTraining =
      std::ranges::find_if(pets, [](const auto& pet) { return pet.status.type & Home::HUT; });
  things.push_back({.itemID = kPetHouse, .arangeUuid = 51, .x = 27, .z = 21});
  // The training house has to be added last: the next line puts the pet into the last thing. In
  // the herd from beginHerd that pet is 703.
  things.push_back({.itemID = kTrainingHouse, .arangeUuid = 52, .x = 33, .z = 21});
  if (inTraining != pets.end()) things.back().childUuid = inTraining->status.status.uuid;
}
const auto petHouses = whenEntering<buildPetHouses>(31);

/// False without such a house. Whoever lived there is free again.
bool settle(Person& who, int32 house, int32 pet) {
  auto& things = who.part<Islands>().at(1).things;
  const auto found = std::ranges::find(things, house, &ArangeObjectPacket::arangeUuid);
  if (found == things.end()) return false;
  auto& herd = who.part<IslandPets>();
  // The old inhabitant is freed before the new one moves in. If both are the same pet it ends up
  // with HUT; the other way round it would be free while the house names it. Pet 0 just empties
  // the house.
  if (auto* before = herd.find(found->childUuid)) before->status.type = Home::FREE;
  if (auto* next = herd.find(pet)) next->status.type = Home::HUT;
  found->childUuid = pet;
  return true;
}

void shiftPet(Person& who, const ShiftPetHousePacket& wish) {
  tellResult(who, PI_ShiftPetHouse, !settle(who, wish.hutuuid, wish.petuuid));
}
const auto shiftingPet = answers<shiftPet>(PI_ShiftPetHouse);

void bringHome(Person& who, const ShiftPetHousePacket& wish) {
  // The pet has to leave the storage first, as settle finds only those at home. The reply goes out
  // before it moves in and so still says FREE; without such a house it stays free.
  const auto* pet = who.part<IslandPets>().fetch(wish.petuuid, Home::FREE);
  who.send(PI_PickUpStragePetToHut, pet ? *pet : IslandPetStatusPacket{});
  if (pet) settle(who, wish.hutuuid, wish.petuuid);
}
const auto bringingHome = answers<bringHome>(PI_PickUpStragePetToHut);

}  // namespace

void findHomes(Person& who) {
  const auto& things = who.part<Islands>().at(1).things;
  for (auto& pet : who.part<IslandPets>().pets) {
    const bool isHome = std::ranges::any_of(things, [&](const auto& thing) {
      return isPetHouse(thing.itemID) && thing.childUuid == pet.status.status.uuid;
    });
    // Reckoned anew each time, so the bit vanishes once the house stands again. HUT is kept
    // meanwhile, and the house's thing still decides who belongs there.
    pet.status.type &= ~Home::HOMELESS;
    if (pet.status.type & Home::HUT && !isHome) pet.status.type |= Home::HOMELESS;
  }
}

// Leaves the pet's own type alone: storePet calls this after move has set it.
void leaveHouse(Person& who, int32 pet) {
  for (auto& thing : who.part<Islands>().at(1).things)
    if (isPetHouse(thing.itemID) && thing.childUuid == pet) thing.childUuid = 0;
}

}  // namespace morva::sample
