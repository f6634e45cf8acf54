// Which worlds there are to enter.
#pragma once
#include <optional>
#include <vector>

#include "engine/task/task.h"
#include "net/packets/login.h"

namespace morva {

/// Asks the login server, and meanwhile reads what the game knows by itself. Without the islands,
/// as players see the worlds; none when either fails.
Task<std::optional<std::vector<ServerInfomationPacket>>> findWorlds(CancelToken token);

}  // namespace morva
