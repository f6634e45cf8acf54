/*
 * Shows an offer and passes the player's choice to the callback. SetTransmitData fills the lines,
 * hides the buttons that don't apply and starts a short block of input; OnSelect answers and
 * destroys the window.
 */
#include "ui/windows/window_invite_select.h"

#include "engine/object/world.h"
#include "engine/task/waits.h"
#include "ui/operation_restrict.h"

namespace morva {

bool WindowCreater::ShowInviteSelectWindow() { return bool(findAny<WindowInviteSelect>()); }

void WindowInviteSelect::SetTransmitData(const WindowTransmitData& data) {
  _callBack = data.CallBack;
  _stringEventWindowTitleText(data.WindowTitle);
  // Goes over the template's places, not the lines: spare places are hidden, and with three places
  // a fourth line is left out.
  for (size_t i = 0; i < _lines.size(); ++i) {
    const bool isSaid = i < data.Lines.size();
    _lines[i]->object().setActive(isSaid);
    if (!isSaid) continue;
    _lines[i]->setText(data.Lines[i].Text);
    _lines[i]->color = Color::argb(data.Lines[i].Color);
  }
  _stringEventApprovalButtonText(data.ApprovalButtonText);
  _stringEventRejectionButtonText(data.RejectionButtonText);
  _approval->setActive(!data.ApprovalButtonText.empty());
  _suspension->setActive(data.SuspensionFlag);
  _harassment->setActive(data.HarassmentFlag);
  // Isn't awaited, so the set-up doesn't last as long as the block.
  passOverEarlyTaps();
}

/// Nobody has asked for the window: whoever taps just then means what lies below.
Task<> WindowInviteSelect::passOverEarlyTaps() {
  constexpr double kToSee = 1;
  // Belongs to the coroutine, and is lifted when that ends, however it ends.
  const auto block = InputBlock::raise();
  co_await seconds(kToSee, whileAlive());
}

void WindowInviteSelect::OnSelect(int32 result) {
  // Emptied before the call, so a second tap finds nothing to call.
  if (auto answer = std::exchange(_callBack, nullptr)) answer(result);
  Destory();
}

}  // namespace morva
