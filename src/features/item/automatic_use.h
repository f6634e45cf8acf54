// The character uses an item by itself when it is weak, as the player has set it.
#pragma once

namespace morva {

/// Once a frame.
void UseItemCheck();

}  // namespace morva
