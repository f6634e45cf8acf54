// Asks a question that yes or no answers.
#pragma once
#include "engine/ui/opacity_group.h"
#include "ui/window_creater.h"

namespace morva {

class WindowYesNoSelect : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_YesNoSelect";
  struct WindowTransmitData {
    std::string Title, Message, YesButtonText = "yes", NoButtonText = "no";
    std::function<void(bool)> CallBack;
    bool UseRichTextFlag = true;
    bool IsBackNo = true;  // else the back key leaves the question unanswered
  };
  void SetTransmitData(const WindowTransmitData& data);
  /// Answers once at most.
  void OnSelectYesNo(bool yes);

  MEMBERS(WindowYesNoSelect, UIHierarchyWindow, _boolEventUseRichTextFlag, _stringEventWindowTitle,
          _stringEventWindowMessage, _stringEventYesButtonText, _stringEventNoButtonText, _yes,
          OnSelectYesNo)

 private:
  UIEvent<bool> _boolEventUseRichTextFlag;
  UIEvent<std::string> _stringEventWindowTitle, _stringEventWindowMessage,
      _stringEventYesButtonText, _stringEventNoButtonText;
  Ref<OpacityGroup> _yes;  // its button
  std::function<void(bool)> _callBack;
};

}  // namespace morva
