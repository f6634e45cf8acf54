// What lies ready to be placed: in the bag, or paid for.
#pragma once
#include "engine/base/types.h"

namespace morva::IslandBag {

int32 count(int32 item);
/// False when there is none.
bool take(int32 item);
/// False when there is no room.
bool putBack(int32 item);
/// The layout has all that was taken, but for one that the player still holds; 0 is none.
void layoutMade(int32 inHand);

}  // namespace morva::IslandBag
