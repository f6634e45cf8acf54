/*
 * Builds the columns of a pet list, with name, mark and level first and the caller's own after
 * them, then shows the free pets of petCare() in it and hands the uuid of a tapped row back to the
 * caller.
 */
#include "island/pet_care/free_pets.h"

#include "state/pet_care.h"

namespace morva {

void showFreePets(ListScroll& list, std::function<bool(int32)> isMarked,
                  std::function<void(int32)> tap,
                  std::vector<ListColumn<IslandPetStatusPacket>> more) {
  using Pet = IslandPetStatusPacket;
  std::vector<ListColumn<Pet>> columns{
      column([](const Pet& pet) { return pet.status.status.name; }),
      column([=](const Pet& pet) { return isMarked(pet.status.status.uuid); }),
      column([](const Pet& pet) { return fmt::format("LV {}", pet.status.status.lv); })};
  std::ranges::move(more, std::back_inserter(columns));
  list.show(petCare().pets | std::views::filter(isFree), std::move(columns),
            [=](const Pet& pet) { tap(pet.status.status.uuid); });
}

}  // namespace morva
