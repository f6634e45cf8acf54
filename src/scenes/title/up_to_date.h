// What has to be right before the title lets anybody in.
#pragma once
#include "engine/task/task.h"

namespace morva {

enum class Visitor { Nobody, Player, GameMaster };

/// Learns where the servers are and whether the game is open, and fetches and reads what is new.
/// Nobody comes in when something of it fails. While the game is closed or too old it doesn't end.
Task<Visitor> BringUpToDate(CancelToken token);

/// Whether the servers offer other data than the game had at the title, or want a newer game. To be
/// asked by whoever has just logged in: both come with a maintenance, which is over then. What the
/// last look found holds for that many seconds.
Task<bool> hasNewData(double holds, CancelToken token);

}  // namespace morva
