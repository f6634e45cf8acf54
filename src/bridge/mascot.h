// The mascots that walk beside players.
#pragma once

namespace morva::NativeConnection {

/// Tells the server whose the player wants to see.
void SendMascotSetting();

}  // namespace morva::NativeConnection
