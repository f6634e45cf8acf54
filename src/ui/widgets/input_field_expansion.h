// Fields for texts that go to others: nothing typed can break a line or form a tag.
#pragma once
#include "engine/ui/input_field.h"
#include "ui/undisturbed.h"

namespace morva {

class InputFieldExpansion : public InputField {
 public:
  Ref<Label> limit;  // tells whoever types that nothing more fits

  void onCreate() override;
  void onLateStep() override;
  MEMBERS(InputFieldExpansion, InputField, limit)

 private:
  std::optional<Undisturbed> _typed;
  std::optional<Draft> _written;  // of several lines: more than one types again at once
};

/// Does the same to each of its fields.
class InputFieldSetUp : public Component {
 public:
  void onCreate() override;
  MEMBERS(InputFieldSetUp, Component, _inputFieldList)

 private:
  std::vector<Ref<InputField>> _inputFieldList;
};

}  // namespace morva
