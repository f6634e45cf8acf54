// What the server says of skills besides how they go.
#pragma once

namespace morva::NativeConnection {

/// Once a frame.
void CheckSkillChangeFlag();

}  // namespace morva::NativeConnection
