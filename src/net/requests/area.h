// The area that the player is in.
#pragma once

namespace morva {

/// Out of a spot that nobody may enter.
void SendGetSavePoint();

}  // namespace morva
