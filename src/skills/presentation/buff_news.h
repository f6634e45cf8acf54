// The player's buffs, as the field shows them.
#pragma once

namespace morva::NativeConnection {

/// On CHANGE_FLAG::BUFF.
void getBuffListFromNative();
/// Those that lie on the ground. Once a frame.
void UpdatePositionBuff();

}  // namespace morva::NativeConnection
