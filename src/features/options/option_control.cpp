/*
 * Connects one option, looked up by its name, to the widgets that show and set it. onStart() must
 * come first, as it finds the row that the rest work on; refresh() then shows the kept value,
 * while pick() and slide() hand a new one to choose().
 */
#include "features/options/option_control.h"

namespace morva {

void OptionControl::onStart() {
  _row = &optionNamed(option);
  _label(_row->label);
  for (size_t i = 0; i < _buttons.size(); ++i) {
    const bool isChoice = i < _row->choices.size();
    _buttons[i]->object().setActive(isChoice);
    if (isChoice) _buttons[i]->SetText(_row->choices[i].label);
  }
  if (_slider)
    _slider->minimum = float(_row->steps.first), _slider->maximum = float(_row->steps.last);
  refresh();
}

void OptionControl::refresh() {
  if (!_row) return;  // on a page that was never opened
  // An option without a test of its own counts as offered.
  const bool isOffered = !_row->isOffered || _row->isOffered();
  object().setActive(isOffered);
  if (!isOffered) return;
  const int32 value = _row->kept.get();
  if (_slider) {
    _slider->setValue(float(value));
    return _value(_row->steps.describe(value));
  }
  // A kept value that matches no choice leaves no button selected.
  const auto chosen = std::ranges::find(_row->choices, value, &OptionRow::Choice::value);
  chosen == _row->choices.end() ? _group->ResetSelection()
                                : void(_group->SelectButton(int32(chosen - _row->choices.begin())));
}

void OptionControl::pick(ButtonExpansionGroup::ButtonData button) {
  choose(*_row, _row->choices[size_t(button.index)].value);
}

void OptionControl::slide(float value) {
  const int32 step = toWhole<int32>(value);
  // Movement within one step stores nothing.
  if (step == _row->kept.get()) return;
  choose(*_row, step);
  _value(_row->steps.describe(step));
}

}  // namespace morva
