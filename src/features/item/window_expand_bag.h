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
    std::string TitleText = "expand_bag_title", MessageText = "expand_bag_message";
    std::function<void(int32)> CallBack;  // how many, once the player has confirmed it
    Callback CancelCallBack;
    std::optional<int32> ExpandPossessionItemValue;  // none: what the premium box holds
    std::optional<int32> ItemNotWithdrawSlot;        // how many things found no room
  };
  void SetTransmitData(const WindowTransmitData& data);

  void OnSelectValueMin() { SetSelectValue(0); }
  void OnSelectValueMax() { SetSelectValue(_most); }
  void OnSelectValueIncrease() { SetSelectValue(_count + 1); }
  void OnSelectValueDecrease() { SetSelectValue(_count - 1); }
  Task<> OnSelectExpand();
  void OnSelectCancel();

  MEMBERS(WindowExpandBag, UIHierarchyWindow, _field, _title, _message, _left, _capacity, _extra,
          _canIncrease, _canDecrease, _isValid, OnSelectValueMin, OnSelectValueMax,
          OnSelectValueIncrease, OnSelectValueDecrease, OnSelectExpand, OnSelectCancel)

 private:
  void SetSelectValue(int32 value);
  void takeTyped(const std::string& text);

  Ref<InputField> _field;
  UIEvent<std::string> _title, _message, _left, _capacity, _extra;
  UIEvent<bool> _canIncrease, _canDecrease, _isValid;
  WindowTransmitData _windowData;
  int32 _count = 0, _most = 0, _held = 0;
};

}  // namespace morva
