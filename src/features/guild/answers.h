// What the server says to what members want of their guild.
#pragma once
#include "net/requests/guild.h"

namespace morva {

class SceneObject;

/// Whether it does.
struct Agreement {
  bool isGiven, isLate;  // late, the player does something else by now
  operator bool() const { return isGiven; }
  bool isInTime() const { return isGiven && !isLate; }
};

/// The player can touch nothing until then, and reads why it doesn't agree, or, in the log, what is
/// done now.
Task<Agreement> agreed(GuildAnswer question, Ref<SceneObject> owner, std::string done = "");

}  // namespace morva
