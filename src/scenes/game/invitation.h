// What waits for the player's answer.
#pragma once

namespace morva {

/// Opens the oldest as soon as nothing else occupies the player. Once a frame.
void openInvitation();

}  // namespace morva
