// Asks for a whole number in a range.
#pragma once
#include "engine/ui/input_field.h"
#include "ui/window_creater.h"

namespace morva {

// Holds a number that is clamped to its range both at the set-up and at each later change. The
// field to type in is optional; without it, the buttons still work.
class WindowInputNumber : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_InputNumber";
  struct WindowTransmitData {
    std::string WindowTitle, Message, UnderMessage;
    // Both ends belong to the range. Left as they are, they allow nothing but 0.
    int32 Current = 0, Min = 0, Max = 0;
    // Told the number on enter, before the window is destroyed.
    std::function<void(int32)> CallBack;
    std::string EnterButtonText = "selectct_enter", CancelButtonText = "selectct_cancel";
    // Told in place of CallBack when the player cancels.
    Callback CancelCallBack;
    bool UseLoopNum = false;  // beyond one end comes the other
    // Told while the player is still choosing, and only when the clamped number differs from the
    // old one.
    std::function<void(int32 old, int32 now)> ValueChangedCallBack;
    std::function<std::string(int32)> NumberMeans;  // under it, in place of the message there
  };
  void SetTransmitData(const WindowTransmitData& data);

  void OnSelectNumberEnter();
  void OnSelectNumberCancel();
  void OnSelectNumberMin() { SetSelectNumber(_minNumber); }
  void OnSelectNumberMax() { SetSelectNumber(_maxNumber); }
  void OnSelectNumberIncrease();
  void OnSelectNumberDecrease();
  // Refreshes the window even when the number stays the same, which puts a refused text right.
  void SetSelectNumber(int32 number);
  /// Takes what is no whole number as well as it can: 2.9 is 2.
  void SetSelectNumberSubmit(const std::string& text);
  // Bound to the field's endEdit and reads the field, so it needs _inputField.
  void SetSelectNumberEndEdit(const std::string& text);

  MEMBERS(WindowInputNumber, UIHierarchyWindow, _inputField, _stringEventWindowTitle,
          _stringEventMessage, _stringEventUnderMessage, _stringEventInputNumber,
          _stringEventEnterButtonText, _stringEventCancelButtonText, _boolEventIncreasePossible,
          _boolEventDecreasePossible, OnSelectNumberEnter, OnSelectNumberCancel, OnSelectNumberMin,
          OnSelectNumberMax, OnSelectNumberIncrease, OnSelectNumberDecrease)

 private:
  // Shows _currentNumber everywhere, but tells no callback.
  void refresh();

  // May be null, so it is checked before use in the set-up, in refresh and on enter.
  Ref<InputField> _inputField;
  UIEvent<std::string> _stringEventWindowTitle, _stringEventMessage, _stringEventUnderMessage,
      _stringEventInputNumber, _stringEventEnterButtonText, _stringEventCancelButtonText;
  UIEvent<bool> _boolEventIncreasePossible, _boolEventDecreasePossible;

  int32 _currentNumber = 0, _minNumber = 0, _maxNumber = 0;
  bool _useLoopNum = false;
  std::function<void(int32)> _callBack;
  std::function<void(int32, int32)> _valueChangedCallBack;
  std::function<std::string(int32)> _numberMeans;
  Callback _cancelCallBack;
};

}  // namespace morva
