/*
 * Shows an amount being typed beside a current one, and hands it to the callback when the player
 * is done. Each key goes through press(), which changes the pad and then redraws.
 */
#include "island/money/window_rezuv_calculator.h"

#include "foundation/fill_text.h"
#include "text/amounts.h"

namespace morva {
namespace {

std::string shown(int64 amount, bool isInWords) {
  return isInWords ? convertRezuvNumstring(amount) : formatNumber(amount, "#,0");
}

}  // namespace

void WindowRezuvCalculator::SetTransmitData(const WindowTransmitData& data) {
  _data = data;
  _pad = {data.Min, data.Max, data.DefaultValue};
  _message(data.Message);
  _labelCurrent(data.LabelCurrent);
  _labelEdit(data.LabelEdit);
  _current(shown(data.CurrentValue, data.UsesWords));
  // A key that does nothing, to show the starting amount.
  press([](AmountPad&) {});
}

void WindowRezuvCalculator::press(const std::function<void(AmountPad&)>& key) {
  key(_pad);
  // Words appear only once a unit was pressed; plain digits stay digits.
  _edited(shown(_pad.amount(), _data.UsesWords && _pad.hasUnits()));
}

void WindowRezuvCalculator::determine() {
  const int64 amount = _pad.amount();
  if (const auto answer = _data.CallBack) answer(amount);
  Destory();
}

}  // namespace morva
