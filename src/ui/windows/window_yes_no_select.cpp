#include "ui/windows/window_yes_no_select.h"

#include "engine/input/input.h"
#include "engine/task/waits.h"
#include "engine/ui/ui_rect.h"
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
  passOverSecondTap();
}

/// A no costs nothing, and who taps elsewhere first means it.
Task<> WindowYesNoSelect::passOverSecondTap() {
  if (!rectOf(*_yes).contains(input().lastPlace())) co_return;
  _yes->touchable = false;
  co_await seconds(kSecondTap, whileAlive());
  _yes->touchable = true;
}

void WindowYesNoSelect::OnSelectYesNo(bool yes) {
  if (auto answer = std::exchange(_callBack, nullptr)) answer(yes);
  Destory();
}

}  // namespace morva
