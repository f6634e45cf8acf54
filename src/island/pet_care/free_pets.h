// Lists the pets that live free on the island, for the player to choose one.
#pragma once
#include "net/packets/pet.h"
#include "ui/list/list_scroll.h"

namespace morva {

/// The name, marked or not, and the level, as a PetRow shows them; then what else the rows tell.
void showFreePets(ListScroll& list, std::function<bool(int32 pet)> isMarked,
                  std::function<void(int32 pet)> tap,
                  std::vector<ListColumn<IslandPetStatusPacket>> more = {});

}  // namespace morva
