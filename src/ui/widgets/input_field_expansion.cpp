#include "ui/widgets/input_field_expansion.h"

#include "engine/host/host.h"

namespace morva {
namespace {

void harden(InputField& field) {
  if (field.label) field.label->rich = false;
  if (field.placeholder) field.placeholder->rich = false;
  field.filters.push_back([](char32_t character) {  // line feeds come only where they may
    return character == ' ' ? U'\u00A0' : character;
  });
}

}  // namespace

void InputFieldExpansion::onCreate() {
  InputField::onCreate();
  harden(*this);
  endEdit.add([](const std::string&) { host().hideSystemBars(); });
}

void InputFieldSetUp::onCreate() {
  for (auto& field : _inputFieldList)
    if (field) harden(*field);
}

}  // namespace morva
