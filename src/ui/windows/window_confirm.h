// Says something and waits for its one button.
#pragma once
#include "ui/window_creater.h"

namespace morva {

// SetTransmitData fills the template through the events, and the button answers through the one
// callback, which carries no value.
class WindowConfirm : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_Confirm";
  struct WindowTransmitData {
    std::string TitleText = "confirm_", MessageText, ButtonText;
    bool UseBackKeyControll = true;
    Callback CallBack;
    // False is for a message with players' own words in it, whose tags must colour nothing.
    bool UseRichTextFlag = true;
  };
  void SetTransmitData(const WindowTransmitData& data);
  void OnSelectButtonCallBack();

  MEMBERS(WindowConfirm, UIHierarchyWindow, _boolEventUseRichTextFlag, _stringEventTitle,
          _stringEventMessage, _stringEventButton, OnSelectButtonCallBack)

 private:
  UIEvent<bool> _boolEventUseRichTextFlag;
  UIEvent<std::string> _stringEventTitle, _stringEventMessage, _stringEventButton;
  // May be empty, and is checked before the call.
  Callback _callBack;
};

}  // namespace morva
