// What the server has changed, as the field takes it in.
#pragma once

namespace morva {

/// One pass, ten times a second. Changes that have no step in it are dropped.
void CheckChangeFlag();
/// Where the player's mission leads, for the small map.
void loadMissionMarks();

}  // namespace morva
