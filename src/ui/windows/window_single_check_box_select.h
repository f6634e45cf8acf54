// Says something, with a box to check.
#pragma once
#include "ui/window_creater.h"

namespace morva {

// SetCheckBoxValue only stores the state of the box. The callback hears the last one, when
// OnSelectButtonClose ends the window.
class WindowSingleCheckBoxSelect : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_SingleCheckBoxSelect";
  struct WindowTransmitData {
    std::string TitleText, MessageText, CloseButtonText, CheckBoxText;
    std::function<void(bool)> CallBack;  // told on closing whether the box is checked
  };
  void SetTransmitData(const WindowTransmitData& data);
  // Tells nobody yet: a box checked and then unchecked before closing answers false.
  void SetCheckBoxValue(bool value) { _checkBoxValue = value; }
  void OnSelectButtonClose();

  MEMBERS(WindowSingleCheckBoxSelect, UIHierarchyWindow, _stringEventTitleText,
          _stringEventMessageText, _stringEventCloseButtonText, _stringEventCheckBoxText,
          SetCheckBoxValue, OnSelectButtonClose)

 private:
  UIEvent<std::string> _stringEventTitleText, _stringEventMessageText, _stringEventCloseButtonText,
      _stringEventCheckBoxText;
  std::function<void(bool)> _callBack;
  // SetTransmitData doesn't touch it, so the answer is false unless SetCheckBoxValue has said
  // otherwise.
  bool _checkBoxValue = false;
};

}  // namespace morva
