// The character's faith: what the player is told of it.
#pragma once

namespace morva::NativeConnection {

/// On CHANGE_FLAG::FAITH_LEVEL_INFO: what was gained.
void UpdateFaithLevel();

}  // namespace morva::NativeConnection
