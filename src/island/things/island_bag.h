// What lies ready to be placed: in the bag, or paid for.
#pragma once
#include "engine/base/types.h"

namespace morva::IslandBag {

int32 count(int32 item);
/// False when there is none.
bool take(int32 item);
/// False when there is no room.
bool putBack(int32 item);

}  // namespace morva::IslandBag
