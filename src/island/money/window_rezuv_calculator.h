// Asks for an amount of money, by a number pad with keys for large units.
#pragma once
#include "island/money/amount_pad.h"
#include "ui/window_creater.h"

namespace morva {

class WindowRezuvCalculator : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_RezuvCalculator";
  struct WindowTransmitData {
    std::string Message;
    std::string LabelCurrent, LabelEdit;  // what the two amounts are
    int64 CurrentValue = 0;               // to compare with
    int64 DefaultValue = 0, Min = 0, Max = 0;
    bool UsesWords = true;  // once a unit was typed
    std::function<void(int64)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data);

  void pressDigit(int32 digit) {
    press([=](AmountPad& pad) { pad.pressDigit(digit); });
  }
  void pressTenThousand() { press(&AmountPad::pressTenThousand); }
  void pressHundredMillion() { press(&AmountPad::pressHundredMillion); }
  void pressAll() { press(&AmountPad::pressAll); }
  void pressDelete() { press(&AmountPad::pressDelete); }
  void clear() { press(&AmountPad::clear); }
  void determine();

  MEMBERS(WindowRezuvCalculator, UIHierarchyWindow, _message, _labelCurrent, _labelEdit, _current,
          _edited, pressDigit, pressTenThousand, pressHundredMillion, pressAll, pressDelete, clear,
          determine)

 private:
  void press(const std::function<void(AmountPad&)>& key);

  UIEvent<std::string> _message, _labelCurrent, _labelEdit, _current, _edited;
  WindowTransmitData _data;
  AmountPad _pad{0, 0};
};

}  // namespace morva
