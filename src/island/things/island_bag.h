// What lies ready to be placed, and what the server hasn't heard of yet.
#pragma once
#include <vector>

#include "engine/base/types.h"

namespace morva::IslandBag {

/// The player has come to an island: nothing is open.
void begin();

/// In the bag, or paid for.
int32 count(int32 item);
/// False when there is none.
bool take(int32 item);
/// False when there is no room.
bool putBack(int32 item);

/// The bag as the server tells it lacks what was placed and packed since: the shown one follows.
void correct();
/// A layout goes out, and the server's bag follows once it has answered.
void layoutSent();
void layoutAnswered(bool isStored);

}  // namespace morva::IslandBag
