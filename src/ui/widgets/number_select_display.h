// Picks a number: typed, or step by step.
#pragma once
#include "engine/ui/input_field.h"

namespace morva {

// A number field with buttons for least, less, more and most. Its user hands over a SettingData
// and hears of changes through the callback; the template wires the buttons to the OnSelect
// methods and their states to the bool events.
class NumberSelectDisplay : public Component {
 public:
  struct SettingData {
    std::string LabelText;
    std::function<void(int32)> CallBack;
    // Min and Max are themselves allowed. Current is the live value, rewritten on each change.
    int32 Current = 0, Min = 0, Max = 0;
  };

  void SetSettingData(SettingData data);
  // Limits the value to the range; without `notify` the callback isn't called.
  void SetValue(int32 value, bool notify);
  void ChangeValue(int32 value) { SetValue(value, false); }

  // Submitting takes the text silently; the callback hears of it when editing ends.
  void SubmitInputValue(const std::string& text) { take(text, false); }
  void OnEndEditInputValue(const std::string& text) { take(text, true); }
  void OnSelectValueMin();
  void OnSelectValueMax();
  void OnSelectValueIncrease();
  void OnSelectValueDecrease();
  void UpdateDisplayButtonStatsu();

  MEMBERS(NumberSelectDisplay, Component, _inputFieldNumberValue, _stringEventLabelText,
          _boolEventButtonInteractableMin, _boolEventButtonInteractableDecrease,
          _boolEventButtonInteractableIncrease, _boolEventButtonInteractableMax, OnSelectValueMin,
          OnSelectValueMax, OnSelectValueIncrease, OnSelectValueDecrease)

 private:
  void take(const std::string& text, bool notify);

  Ref<InputField> _inputFieldNumberValue;
  UIEvent<std::string> _stringEventLabelText;
  UIEvent<bool> _boolEventButtonInteractableMin, _boolEventButtonInteractableDecrease,
      _boolEventButtonInteractableIncrease, _boolEventButtonInteractableMax;
  // Empty until SetSettingData; until then setting a value stores nothing.
  std::optional<SettingData> _settingData;
};

/// A whole number of 32 bits; none for anything else.
std::optional<int32> readWhole(const std::string& text);

}  // namespace morva
