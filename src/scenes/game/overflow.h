// What didn't fit into the player's bag.
#pragma once

namespace morva {

/// As long as something waits for room a living player has it before them, whatever closed its
/// window.
void showOverflow();

}  // namespace morva
