// Shows one pet of the island, and what the player can do with it.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// Of PetCare's; 0 is the wild one.
void openPetMenu(int32 pet);
/// Lets the player choose whom to feed.
bool openFeeding();

}  // namespace morva
