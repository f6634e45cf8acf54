// The staff plays, too, and may do and see more.
#pragma once

namespace morva {

/// Whether the player is one of them, as the server says.
bool isGameMaster();

}  // namespace morva
