// A text that is typed and confirmed by a button, for whoever waits for it.
#pragma once
#include "engine/ui/input_field.h"
#include "ui/widgets/button_expansion.h"

namespace morva {

class InputForPC : public Component {
 public:
  std::string InputStr;
  bool IsEndInput = false;

  void InputText();

  MEMBERS(InputForPC, Component, _inputField, _button, InputText)

 protected:
  void onCreate() override;

 private:
  Ref<InputField> _inputField;
  Ref<ButtonExpansion> _button;
};

}  // namespace morva
