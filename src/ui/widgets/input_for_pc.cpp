/*
 * Empties the field on creation; the button then copies its text to InputStr and raises IsEndInput
 * for whoever waits.
 */
#include "ui/widgets/input_for_pc.h"

namespace morva {

void InputForPC::onCreate() {
  _inputField->setTextSilently("");
  _button->SetSelectedEvent(bind(this, &InputForPC::InputText));
}

void InputForPC::InputText() {
  InputStr = _inputField->text;
  IsEndInput = true;
}

}  // namespace morva
