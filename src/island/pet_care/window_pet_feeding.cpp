/*
 * Lists copies of the pets that are at large, with a wild one's name prefixed and two opposite
 * marks for whether it takes food. A tap closes the window and hands the pet's uuid to the caller.
 */
#include "island/pet_care/window_pet_feeding.h"

#include "foundation/localized_text.h"
#include "island/pet_care/pet_flows.h"
#include "state/pet_care.h"

namespace morva {

void WindowPetFeeding::SetTransmitData(const WindowTransmitData& data) {
  using Pet = IslandPetStatusPacket;
  std::vector<Pet> pets;  // as they are now: some may leave while the player chooses
  for (const auto* pet : petCare().atLarge()) pets.push_back(*pet);
  const auto nameOf = [](const Pet& pet) {
    return (isWild(pet) ? getRString("wild_pet_name"_text) : "") + pet.status.status.name;
  };
  _pets->show(pets, {column(nameOf), column(PetFlows::takesFood), column([](const Pet& pet) {
                       return !PetFlows::takesFood(pet);
                     })},
              [this, answer = data.CallBack](const Pet& pet) {
                // Read before the window closes, and the callback is held by the lambda itself, so
                // neither depends on the window afterwards.
                const int32 uuid = pet.status.status.uuid;
                Destory();
                answer(uuid);
              });
}

}  // namespace morva
