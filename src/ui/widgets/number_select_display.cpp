/*
 * Keeps a number within its range and shows it in a field and in the state of four buttons. Typed
 * text comes through take and readWhole, presses through the OnSelect methods, and both end in
 * SetValue, which limits, stores, tells and redraws. Before SetSettingData there is no range, and
 * the buttons stay off.
 */
#include "ui/widgets/number_select_display.h"

#include <charconv>

namespace morva {

std::optional<int32> readWhole(const std::string& text) {
  int32 value = 0;
  const char* end = text.data() + text.size();
  auto [stopped, error] = std::from_chars(text.data(), end, value);
  // The whole text must be read: "12a" stops early, and "99999999999" is out of range.
  if (text.empty() || stopped != end || error != std::errc()) return std::nullopt;
  return value;
}

void NumberSelectDisplay::SetSettingData(SettingData data) {
  _settingData = std::move(data);
  _stringEventLabelText(_settingData->LabelText);
  auto& field = *_inputFieldNumberValue;
  field.integersOnly = true;
  // As many characters as Max has digits, so 250 allows 3. Widening to 64 bits lets abs take even
  // the lowest int32.
  field.characterLimit = int32(std::to_string(std::abs(int64(_settingData->Max))).size());
  // Old listeners go first, or setting data again would handle each input twice.
  field.submit.removeListeners();
  field.endEdit.removeListeners();
  field.submit.add(bind(this, &NumberSelectDisplay::SubmitInputValue));
  field.endEdit.add(bind(this, &NumberSelectDisplay::OnEndEditInputValue));
  SetValue(_settingData->Current, false);
}

void NumberSelectDisplay::SetValue(int32 value, bool notify) {
  if (_settingData) {
    auto& data = *_settingData;
    // In this order Max wins should Min be above it.
    data.Current = std::min(std::max(value, data.Min), data.Max);
    // Calls a copy, as the callback may set new data; the field below then shows what it left in
    // Current.
    if (auto tell = data.CallBack; notify && tell) tell(data.Current);
    if (_inputFieldNumberValue)
      _inputFieldNumberValue->setTextSilently(std::to_string(data.Current));
  }
  UpdateDisplayButtonStatsu();
}

void NumberSelectDisplay::take(const std::string& text, bool notify) {
  // Text that is no number falls back to Current, so the field returns to the last good value.
  if (_settingData) SetValue(readWhole(text).value_or(_settingData->Current), notify);
}

void NumberSelectDisplay::OnSelectValueMin() {
  if (_settingData) SetValue(_settingData->Min, true);
}
void NumberSelectDisplay::OnSelectValueMax() {
  if (_settingData) SetValue(_settingData->Max, true);
}
void NumberSelectDisplay::OnSelectValueIncrease() {
  // At the limit nothing is told, and the addition can't overflow.
  if (_settingData && _settingData->Current < _settingData->Max)
    SetValue(_settingData->Current + 1, true);
}
void NumberSelectDisplay::OnSelectValueDecrease() {
  if (_settingData && _settingData->Current > _settingData->Min)
    SetValue(_settingData->Current - 1, true);
}

void NumberSelectDisplay::UpdateDisplayButtonStatsu() {
  const bool less = _settingData && _settingData->Current != _settingData->Min;
  const bool more = _settingData && _settingData->Current != _settingData->Max;
  _boolEventButtonInteractableMin(less);
  _boolEventButtonInteractableDecrease(less);
  _boolEventButtonInteractableIncrease(more);
  _boolEventButtonInteractableMax(more);
}

}  // namespace morva
