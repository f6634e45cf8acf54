// The way into a world: link, environment, account.
#pragma once
#include "engine/task/task.h"

namespace morva {
struct ServerAddress;
}

namespace morva::NativeConnection {

/// Links to a game server and logs the account in there. When it gives false, GetLoginState tells
/// how far it came: AuthenticateFail is a refusal of the account.
Task<bool> LogInAsync(ServerAddress server, bool island, CancelToken token = {});

}  // namespace morva::NativeConnection
