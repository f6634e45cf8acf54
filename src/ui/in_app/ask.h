// Asks the player with a box, and waits for the button:
// if (co_await askInApp("permission_dialog", {"next", "end"}, token) == 0) ...
#pragma once
#include <string>
#include <vector>

#include "engine/task/task.h"

namespace morva {

/// One or two buttons; gives the place of the pressed one. Keys of texts or the texts themselves.
/// The box goes when it is answered, or when the wait is cancelled.
Task<int32> askInApp(std::string message, std::vector<std::string> buttons, CancelToken token = {});

}  // namespace morva
