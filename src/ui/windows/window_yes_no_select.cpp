/*
 * Fills in the question, passes the player's choice to the callback and closes the window.
 */
#include "ui/windows/window_yes_no_select.h"

#include "ui/windows/second_tap.h"

namespace morva {

void WindowYesNoSelect::SetTransmitData(const WindowTransmitData& data) {
  _callBack = data.CallBack;
  if (!data.IsBackNo) backKeyAction = [this] { Destory(); };
  _boolEventUseRichTextFlag(data.UseRichTextFlag);
  _stringEventWindowTitle(data.Title);
  _stringEventWindowMessage(data.Message);
  _stringEventYesButtonText(data.YesButtonText);
  _stringEventNoButtonText(data.NoButtonText);
  passOverSecondTap(_yes);
}

void WindowYesNoSelect::OnSelectYesNo(bool yes) {
  // Emptied before the call, so a second press, even one during the callback, finds nothing to
  // answer.
  if (auto answer = std::exchange(_callBack, nullptr)) answer(yes);
  Destory();
}

}  // namespace morva
