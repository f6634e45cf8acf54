// Fields for texts that go to others: nothing typed can break a line or form a tag.
#pragma once
#include "engine/ui/input_field.h"

namespace morva {

class InputFieldExpansion : public InputField {
 public:
  void onCreate() override;
  MEMBERS(InputFieldExpansion, InputField)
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
