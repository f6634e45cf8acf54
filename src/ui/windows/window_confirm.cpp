/*
 * Passes the texts to the window's events and, when the button is tapped, tells the callback
 * before the window is destroyed.
 */
#include "ui/windows/window_confirm.h"

namespace morva {

void WindowConfirm::SetTransmitData(const WindowTransmitData& data) {
  _callBack = data.CallBack;
  useBackKeyControll = data.UseBackKeyControll;
  _boolEventUseRichTextFlag(data.UseRichTextFlag);
  _stringEventTitle(data.TitleText);
  _stringEventMessage(data.MessageText);
  _stringEventButton(data.ButtonText);
}

void WindowConfirm::OnSelectButtonCallBack() {
  // Without a callback the button only closes the window.
  if (auto answer = _callBack) answer();
  Destory();
}

}  // namespace morva
