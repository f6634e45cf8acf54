// What the server does in scripts.
#pragma once
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// The server repeats a script from where it last stopped, with these choices. How that goes is
/// told by ScriptState::eventExe.
void eventStart(int32 script, int32 area, bool isFirst, std::vector<int8> choices);
/// A script begins, or ends.
void SendEventPause(bool isRunning);
/// One of a script's values, for the server to go on with.
void sendClientValToServer(int32 number, int32 value);

}  // namespace morva
