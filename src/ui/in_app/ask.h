// Asks the player with a box, and waits for the button:
// if (co_await askInApp("permission_dialog", {"next", "end"}, token) == 0) ...
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"
#include "engine/task/task.h"

namespace morva {

struct InAppQuestion {
  std::string title, message;
  std::vector<std::string> buttons;  // one to three
  bool isLong = false;               // its message can be scrolled; then it has one button
  int32 back = -1;                   // what the back key answers: a button, or one more
};
/// Gives the place of the pressed button. Keys of texts or the texts themselves. The box goes when
/// it is answered, or when the wait is cancelled.
Task<int32> askInApp(InAppQuestion question, CancelToken token = {});
/// One or two buttons.
Task<int32> askInApp(std::string message, std::vector<std::string> buttons, CancelToken token = {});
/// Goes on when the player has read it.
Task<> tellInApp(std::string message, CancelToken token = {});

}  // namespace morva
