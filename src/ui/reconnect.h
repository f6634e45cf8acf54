// Ways into the Reconnect scene, and how long one may look away without it.
#pragma once

namespace morva::NativeConnection {

/// Seconds that a player may look at another application. Later the servers have given them up, and
/// what these last said may no longer hold.
constexpr double kGlance = 60;

/// Leaves the field or the island, whose line is gone.
void reconnectAfterLoss();
/// The player chose to come back, to where they were.
void comeBack();
/// Leaves for the field of the server, and as the character, that were saved last.
void enterAnew();

}  // namespace morva::NativeConnection
