/*
 * Lets the player reach a number by buttons or by typing. After the set-up both ways lead to
 * SetSelectNumber, which clamps the number, tells of a change and calls refresh to bring buttons
 * and texts in line. The number is answered only by OnSelectNumberEnter, once the typing has
 * ended.
 */
#include "ui/windows/window_input_number.h"

#include "engine/base/numbers.h"

namespace morva {

void WindowInputNumber::SetTransmitData(const WindowTransmitData& data) {
  _minNumber = data.Min, _maxNumber = data.Max;
  // Should Min exceed Max, this order still gives a defined result, namely Max.
  _currentNumber = std::min(std::max(data.Current, data.Min), data.Max);
  _useLoopNum = data.UseLoopNum;
  _callBack = data.CallBack;
  _cancelCallBack = data.CancelCallBack;
  _valueChangedCallBack = data.ValueChangedCallBack;
  _numberMeans = data.NumberMeans;
  _stringEventWindowTitle(data.WindowTitle);
  _stringEventMessage(data.Message);
  _stringEventUnderMessage(data.UnderMessage);
  _stringEventEnterButtonText(data.EnterButtonText);
  _stringEventCancelButtonText(data.CancelButtonText);
  if (_inputField) {
    _inputField->integersOnly = true;
    _inputField->submit.add(bind(this, &WindowInputNumber::SetSelectNumberSubmit));
    _inputField->endEdit.add(bind(this, &WindowInputNumber::SetSelectNumberEndEdit));
  }
  // Shows the first number without telling of a change.
  refresh();
}

void WindowInputNumber::refresh() {
  // With looping, both buttons stay possible at the ends.
  _boolEventIncreasePossible(_useLoopNum || _currentNumber != _maxNumber);
  _boolEventDecreasePossible(_useLoopNum || _currentNumber != _minNumber);
  if (_inputField) _inputField->setTextSilently(std::to_string(_currentNumber));
  _stringEventInputNumber(std::to_string(_currentNumber));
  if (_numberMeans) _stringEventUnderMessage(_numberMeans(_currentNumber));
}

void WindowInputNumber::SetSelectNumber(int32 number) {
  const int32 old = _currentNumber;
  _currentNumber = std::min(std::max(number, _minNumber), _maxNumber);
  // With a maximum of 10 already reached, a typed 15 becomes 10 again and nobody is told. The
  // refresh still runs, and puts 10 back in the field.
  if (auto changed = _valueChangedCallBack; changed && _currentNumber != old)
    changed(old, _currentNumber);
  refresh();
}

void WindowInputNumber::SetSelectNumberSubmit(const std::string& text) {
  char* end = nullptr;
  const double number = std::strtod(text.c_str(), &end);
  // strtod leaves end at the closing zero when it could read everything: "12" gives 12, while
  // "12a" keeps the number as it was.
  SetSelectNumber(*end ? _currentNumber : toWhole<int32>(number));  // an empty text is 0
}

/// Whoever taps OK or plus while he types means the typed number.
void WindowInputNumber::SetSelectNumberEndEdit(const std::string& text) {
  // Setting the old number again wipes what was typed from the field.
  if (_inputField->cancelled())
    SetSelectNumber(_currentNumber);
  else
    SetSelectNumberSubmit(text);
}

void WindowInputNumber::OnSelectNumberIncrease() {
  // Adds 1 only below the maximum, so it can't overflow. In a range of 1 to 5, looping leads from
  // 5 to 1; without it, 5 stays.
  if (_currentNumber < _maxNumber)
    SetSelectNumber(_currentNumber + 1);
  else
    SetSelectNumber(_useLoopNum ? _minNumber : _maxNumber);
}
void WindowInputNumber::OnSelectNumberDecrease() {
  if (_currentNumber > _minNumber)
    SetSelectNumber(_currentNumber - 1);
  else
    SetSelectNumber(_useLoopNum ? _maxNumber : _minNumber);
}

void WindowInputNumber::OnSelectNumberEnter() {
  // Has to come before the number is read, so that SetSelectNumberEndEdit can still take in the
  // typed text.
  if (_inputField) _inputField->endEditing();
  if (auto answer = _callBack) answer(_currentNumber);
  Destory();
}
// Changes already told to the value callback aren't taken back.
void WindowInputNumber::OnSelectNumberCancel() {
  if (auto cancelled = _cancelCallBack) cancelled();
  Destory();
}

}  // namespace morva
