// Asks for a line of text.
#pragma once
#include "engine/ui/input_field.h"
#include "ui/window_creater.h"

namespace morva {

class WindowInputField : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_InputField";
  enum class eInputType { Default, Number };
  enum class eCancelCallBackStringPattern { StringEmpty, StringNull };
  struct WindowTransmitData {
    eInputType InputType = eInputType::Default;
    std::string Title, Message, Placeholder;
    /// None when the player cancelled and StringNull says so; else the empty text.
    std::function<void(std::optional<std::string>)> CallBack;
    std::string EnterButtonText, CancelButtonText;
    int32 CharacterLimit = 0;
    std::string InitInputText;
    bool TypesAtOnce = false;  // the keyboard opens with the window, and its enter key answers
    std::string KeptAs;        // what is written, and for whom; none: what is left off is gone
    eCancelCallBackStringPattern CancelCallBackPattern = eCancelCallBackStringPattern::StringEmpty;
  };
  void SetTransmitData(const WindowTransmitData& data);
  void OnSelectButtonEnter();
  void OnSelectButtonCancel();
  void submit(const std::string& text);

  MEMBERS(WindowInputField, UIHierarchyWindow, _inputField, _stringEventTitle, _stringEventMessage,
          _stringEventPlaceholder, _stringEventEnterButtonText, _stringEventCancelButtonText,
          OnSelectButtonEnter, OnSelectButtonCancel, submit)

 private:
  void answer(std::optional<std::string> text);

  Ref<InputField> _inputField;
  UIEvent<std::string> _stringEventTitle, _stringEventMessage, _stringEventPlaceholder,
      _stringEventEnterButtonText, _stringEventCancelButtonText;
  WindowTransmitData _setData;
};

}  // namespace morva
