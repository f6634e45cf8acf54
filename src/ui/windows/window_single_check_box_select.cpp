/*
 * Fills in the texts, and on closing tells the callback the stored state of the box before the
 * window is destroyed.
 */
#include "ui/windows/window_single_check_box_select.h"

namespace morva {

void WindowSingleCheckBoxSelect::SetTransmitData(const WindowTransmitData& data) {
  _callBack = data.CallBack;
  _stringEventTitleText(data.TitleText);
  _stringEventMessageText(data.MessageText);
  _stringEventCloseButtonText(data.CloseButtonText);
  _stringEventCheckBoxText(data.CheckBoxText);
}

void WindowSingleCheckBoxSelect::OnSelectButtonClose() {
  // Without a callback, the state is simply dropped.
  if (auto answer = _callBack) answer(_checkBoxValue);
  Destory();
}

}  // namespace morva
