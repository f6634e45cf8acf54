// Windows and lights hang on the walls of a house: those of the room, and those that were placed.
#pragma once
#include <vector>

#include "engine/math/vector.h"
#include "island/things/types.h"

namespace morva::HouseWalls {

/// True for what doesn't hang.
bool holds(const IslandObject& thing);
/// Turns it away from its wall. Where there is none it looks back to where it came from: so it
/// shows that side on a wall which one can hang it on from both.
void face(IslandObject& fitting, Vector2 from);
/// They go where the wall goes.
std::vector<Ref<IslandObject>> hungOn(const IslandObject& wall);
/// Those whose wall is gone.
std::vector<Ref<IslandObject>> loose();

}  // namespace morva::HouseWalls
