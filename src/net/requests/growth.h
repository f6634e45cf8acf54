// What makes characters stronger.
#pragma once

namespace morva {

/// What the server adds to all players.
void RequestBonusStatusFromServer();

}  // namespace morva
