// Tells those who show fights what player and neighbours can do.
#pragma once

namespace morva {

/// As the player's character comes into being.
void introducePlayer();
/// The neighbours, as the field begins.
void introducePeople();

}  // namespace morva
