// What becomes of the player's own skills without any use being reported.
#pragma once

namespace morva::NativeConnection {

/// Why the server refused a skill, where it is to be felt. Once a frame, in the field.
void CheckSkillChangeFlag();

}  // namespace morva::NativeConnection
