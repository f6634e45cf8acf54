// The player's character in the field, as long as nobody moves it.
#pragma once

namespace morva {

void standPlayer();
/// Its motions and its place. Before the camera's step.
void updatePlayer();

}  // namespace morva
