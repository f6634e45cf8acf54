/*
 * Lets the player pick a partner for the base pet among the free ones. _marked is the pet whose
 * details are shown: it starts as the base, a first tap moves it, and a second tap on the same pet
 * closes the window and passes its uuid to the caller.
 */
#include "island/pet_care/window_pet_synthesis.h"

#include "foundation/localized_text.h"
#include "island/pet_care/free_pets.h"
#include "state/customer.h"
#include "state/island.h"
#include "state/pet_care.h"
#include "state/pet_care_growth.h"
#include "ui/windows/ask.h"

namespace morva {

// Level 9 is refused, level 10 is enough.
bool mayMerge(const PetBaseStatusPacket& pet) { return pet.lv >= 10; }

void WindowPetSynthesis::SetTransmitData(const WindowTransmitData& data) {
  _data = data;
  _marked = data.Base;
  _cost(std::to_string(data.Cost));
  _points(std::to_string(customer().part<IslandState>().islandPoints));
  const auto isBase = [base = data.Base](const IslandPetStatusPacket& pet) {
    return pet.status.status.uuid == base;
  };
  showFreePets(
      *_pets, [this](int32 pet) { return pet == _marked; }, [this](int32 pet) { tap(pet); },
      {column(isBase)});
  describe();
}

void WindowPetSynthesis::describe() {
  const auto* pet = petCare().find(_marked);
  // The marked pet may have left by now; then the window closes.
  if (!pet) return Destory();
  _name(pet->status.status.name);
  const auto values = PetGrowth::values(pet->status);
  for (size_t i = 0; i < _values.size(); ++i) _values[i]->setText(std::to_string(values[i]));
}

Task<> WindowPetSynthesis::tap(int32 uuid) {
  // exchange() marks the new pet and gives back the old one, so only a tap on the pet already
  // marked goes on.
  if (std::exchange(_marked, uuid) != uuid) co_return describe();
  const auto* pet = petCare().find(uuid);
  if (!pet || uuid == _data.Base) co_return;
  const auto& about = pet->status.status;
  if (!mayMerge(about))
    co_return co_await tell(getRString("cant_shnthesize_level_Partner"_text, about.name), object());
  // Copied first, because _data belongs to the window that closes next.
  const auto answer = _data.CallBack;
  Destory();
  answer(uuid);
}

}  // namespace morva
