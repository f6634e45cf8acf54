// Ways into the Reconnect scene.
#pragma once

namespace morva::NativeConnection {

/// Leaves the field or the island, whose line is gone.
void reconnectAfterLoss();
/// The player chose to come back, to where they were.
void comeBack();
/// Leaves for the field of the server, and as the character, that were saved last.
void enterAnew();

}  // namespace morva::NativeConnection
