// Windows and lights hang on the walls of a house: those of the room, and those that were placed.
#pragma once
#include <vector>

#include "island/things/types.h"

namespace morva::HouseWalls {

/// True for what doesn't hang.
bool holds(const IslandObject& thing);
/// Turns it away from its wall.
void face(IslandObject& fitting);
/// They go where the wall goes.
std::vector<Ref<IslandObject>> hungOn(const IslandObject& wall);
/// Those whose wall is gone.
std::vector<Ref<IslandObject>> loose();

}  // namespace morva::HouseWalls
