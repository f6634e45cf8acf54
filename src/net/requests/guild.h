// What players do with their guild.
#pragma once
#include <string>

#include "engine/task/task.h"

namespace morva {

/// False when the server refuses it, or doesn't answer.
Task<bool> SendGuildCreate(std::string name, CancelToken token);

}  // namespace morva
