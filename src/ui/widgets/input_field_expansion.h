// Fields for texts that go to others: nothing typed can break a line or form a tag.
#pragma once
#include "engine/ui/input_field.h"

namespace morva {

class InputFieldExpansion : public InputField {
 public:
  Ref<Label> limit;  // tells whoever types that nothing more fits

  void onCreate() override;
  void onLateStep() override;
  MEMBERS(InputFieldExpansion, InputField, limit)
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
