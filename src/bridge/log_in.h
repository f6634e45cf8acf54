// The way into a world: link, environment, account.
#pragma once
#include <functional>

#include "engine/task/task.h"
#include "state/servers.h"

namespace morva::NativeConnection {

/// How far it has come.
enum class LogInStep { Linked, Environment, Account };

struct LogIn {
  ServerAddress server;
  bool island = false;
  std::function<void(LogInStep)> reached = [](LogInStep) {};
};
/// Links to a game server and logs the account in there; signs it in anew when its token has run
/// out. When it gives false, GetLoginState tells how far it came: AuthenticateFail is a refusal of
/// the account, ServerStop a world that is closed.
Task<bool> LogInAsync(LogIn way, CancelToken token = {});

}  // namespace morva::NativeConnection
