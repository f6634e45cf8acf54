/*
 * Makes fields show typed text plainly, with tags left as characters and spaces that don't break.
 * InputFieldExpansion does this to itself and also shows when it is full; InputFieldSetUp does it
 * to the fields it lists.
 */
#include "ui/widgets/input_field_expansion.h"

#include "engine/host/host.h"
#include "foundation/text.h"

namespace morva {
namespace {

void harden(InputField& field) {
  if (field.label) field.label->rich = false;
  if (field.placeholder) field.placeholder->rich = false;
  // A no-break space looks like a common one but gives the label no place to wrap.
  field.filters.push_back([](char32_t character) {  // line feeds come only where they may
    return character == ' ' ? U'\u00A0' : character;
  });
}

}  // namespace

void InputFieldExpansion::onCreate() {
  InputField::onCreate();
  harden(*this);
  _typed.emplace(object(), [this] { return running() && (editing() || isBegun()); });
  if (lines != Lines::One) _written.emplace(object(), [this] { return isBegun(); });
  endEdit.add([](const std::string&) { host().hideSystemBars(); });
}

void InputFieldExpansion::onLateStep() {
  InputField::onLateStep();
  if (!limit) return;
  // Only while editing: at a limit of 20, the twentieth character brings up "20/20", and deleting
  // one clears it.
  const bool isFull = characterLimit > 0 && !integersOnly && textLength(text) >= characterLimit;
  limit->text = editing() && isFull ? fmt::format("{0}/{0}", characterLimit) : "";
}

void InputFieldSetUp::onCreate() {
  for (auto& field : _inputFieldList)
    if (field) harden(*field);
}

}  // namespace morva
