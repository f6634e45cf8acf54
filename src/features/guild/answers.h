// What the server says to what members want of their guild.
#pragma once
#include "net/requests/guild.h"

namespace morva {

class SceneObject;

/// Whether it agrees. The player can touch nothing until then, and reads why it doesn't, or, in the
/// log, what is done now.
Task<bool> agreed(GuildAnswer question, Ref<SceneObject> owner, std::string done = "");

}  // namespace morva
