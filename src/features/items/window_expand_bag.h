// Asks how many bag expansions the player wants to use.
#pragma once
#include "engine/ui/input_field.h"
#include "ui/window_creater.h"

namespace morva {

class WindowExpandBag : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ExpandBag";
  static constexpr int32 CHARGE_ITEM_BAG_SIZE_EXPANSION_ID = 210053;
  static constexpr int32 CHARGE_ITEM_BAG_SIZE_EXPANSION_INCREASE_NUM = 5;  // places for each
  struct WindowTransmitData {
    std::string TitleText, MessageText;   // empty: the usual ones
    std::function<void(int32)> CallBack;  // how many; once the player has confirmed
    Callback CancelCallBack;
    std::optional<int32> ExpandPossessionItemValue;  // none: what the premium box holds
    std::optional<int32> ItemNotWithdrawSlot;        // how many things found no room
  };
  void SetTransmitData(const WindowTransmitData& data);

  void OnSelectValueMin() { SetSelectValue(0); }
  void OnSelectValueMax() { SetSelectValue(_maxValue); }
  void OnSelectValueIncrease() { SetSelectValue(_currentValue + 1); }
  void OnSelectValueDecrease() { SetSelectValue(_currentValue - 1); }
  void OnSelectExpand();
  void OnSelectCancel();

  MEMBERS(WindowExpandBag, UIHierarchyWindow, _inputField, _stringEventTitle, _stringEventMessage,
          _stringEventItemsLeft, _stringEventCapacity, _stringEventExtra,
          _boolEventIncreasePossible, _boolEventDecreasePossible, _boolEventValid, OnSelectValueMin,
          OnSelectValueMax, OnSelectValueIncrease, OnSelectValueDecrease, OnSelectExpand,
          OnSelectCancel)

 private:
  void SetSelectValue(int32 value);
  void SetSelectText(const std::string& text);
  void answer(bool yes);

  Ref<InputField> _inputField;
  UIEvent<std::string> _stringEventTitle, _stringEventMessage, _stringEventItemsLeft,
      _stringEventCapacity, _stringEventExtra;
  UIEvent<bool> _boolEventIncreasePossible, _boolEventDecreasePossible, _boolEventValid;
  int32 _currentValue = 0, _maxValue = 0, _held = 0;
  WindowTransmitData _windowData;
};

}  // namespace morva
