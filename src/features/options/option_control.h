// A row of a page of options. Its template names the option, and has a group of buttons or a
// slider for it.
#pragma once
#include "engine/ui/slider.h"
#include "features/options/option_table.h"
#include "ui/widgets/button_expansion_group.h"

namespace morva {

class OptionControl : public Component {
 public:
  /// Shows what is chosen now, or nothing where it can't be.
  void refresh();

  void pick(ButtonExpansionGroup::ButtonData button);
  void slide(float value);

  void onStart() override;

  MEMBERS(OptionControl, Component, option, _label, _value, _group, _buttons, _slider, pick, slide)

 private:
  std::string option;  // its name in the table
  UIEvent<std::string> _label, _value;
  Ref<ButtonExpansionGroup> _group;
  std::vector<Ref<ButtonExpansion>> _buttons;
  Ref<Slider> _slider;
  const OptionRow* _row = nullptr;
};

}  // namespace morva
