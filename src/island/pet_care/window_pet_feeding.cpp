#include "island/pet_care/window_pet_feeding.h"

#include "foundation/localized_text.h"
#include "island/pet_care/pet_flows.h"
#include "state/pet_care.h"

namespace morva {

void WindowPetFeeding::SetTransmitData(const WindowTransmitData& data) {
  using Pet = const IslandPetStatusPacket*;
  const auto nameOf = [](Pet pet) {
    return (isWild(*pet) ? getRString("wild_pet_name"_text) : "") + pet->status.status.name;
  };
  _pets->show(petCare().atLarge(),
              {column(nameOf), column([](Pet pet) { return PetFlows::takesFood(*pet); }),
               column([](Pet pet) { return !PetFlows::takesFood(*pet); })},
              [this, answer = data.CallBack](Pet pet) {
                const int32 uuid = pet->status.status.uuid;
                Destory();
                answer(uuid);
              });
}

}  // namespace morva
