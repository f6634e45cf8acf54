#include "engine/ui/input_field.h"

#include <unicode/utf8.h>

#include "engine/base/clock.h"

namespace morva {
namespace {

constexpr double kBlink = 1;  // seconds from one showing of the caret to the next

bool continues(char byte) { return (byte & 0xC0) == 0x80; }

size_t before(const std::string& text, size_t at) {
  while (at > 0 && continues(text[--at])) {
  }
  return at;
}
size_t behind(const std::string& text, size_t at) {
  if (at < text.size()) ++at;
  while (at < text.size() && continues(text[at])) ++at;
  return at;
}

int32 utf16Length(std::string_view text) {
  int32 length = 0;
  for (char byte : text) length += !continues(byte) + (uint8(byte) >= 0xF0);
  return length;
}

}  // namespace

EnumNames<InputField::Lines> enumNames(InputField::Lines) {
  return {
      {"one",        InputField::Lines::One      },
      {"many",       InputField::Lines::Many     },
      {"many typed", InputField::Lines::ManyTyped}
  };
}

void InputField::onCreate() {
  Control::onCreate();
  if (label) label->rich = false;
}

void InputField::setTextSilently(const std::string& value) {
  text = value;
  _caret = text.size();
}
void InputField::setText(const std::string& value) {
  if (text == value) return;
  setTextSilently(value);
  change(text);
}
void InputField::setPlaceholder(const std::string& value) {
  if (placeholder) placeholder->text = value;
}

void InputField::beginEditing() {
  if (_editing || !usable()) return;
  selectObject(object());
  _editing = true;
  _caret = text.size();
  auto corners = rectOf(*this).corners();
  Vector2 size = corners[2] - corners[0];
  input().startTextEntry({corners[0].x, corners[0].y, size.x, size.y});
}

void InputField::endEditing() {
  if (!std::exchange(_editing, false)) return;
  input().stopTextEntry();
  if (selectedObject() == Ref<SceneObject>(object())) selectObject(nullptr);
  endEdit(text);
}

void InputField::onDisable() {
  Control::onDisable();
  if (std::exchange(_editing, false)) input().stopTextEntry();
}

void InputField::onPointerClick(const Pointer& pointer) {
  beginEditing();
  if (!_editing || !label) return;
  selectObject(object());
  _caret = std::min<size_t>(label->gapAt(label->rect().toLocal(pointer.position)), text.size());
}

void InputField::onStep() {
  if (!_editing) return;
  if (selectedObject() != Ref<SceneObject>(object())) return endEditing();
  type(input().typed());
  for (Key key : std::vector(input().pressedKeys()))
    if (_editing) press(key);
}

void InputField::type(std::string_view typed) {
  const std::string old = text;
  const auto* bytes = reinterpret_cast<const uint8_t*>(typed.data());
  for (size_t at = 0; at < typed.size();) {
    UChar32 character;
    U8_NEXT(bytes, at, typed.size(), character);
    if (character > 0) insert(char32_t(character));
  }
  if (text != old) change(text);
}

void InputField::insert(char32_t character) {
  if (character == '\r') character = '\n';
  if (character == '\n' && lines != Lines::ManyTyped) return;
  if (integersOnly && !(character >= '0' && character <= '9') &&
      !(character == '-' && _caret == 0 && text.find('-') == text.npos))
    return;
  for (auto& filter : filters)
    if (!(character = filter(character))) return;
  char encoded[4];
  int32_t length = 0;
  U8_APPEND_UNSAFE(encoded, length, UChar32(character));
  const std::string_view added(encoded, size_t(length));
  if (characterLimit > 0 && utf16Length(text) + utf16Length(added) > characterLimit) return;
  text.insert(_caret, added);
  _caret += added.size();
}

void InputField::erase(size_t from, size_t to) {
  if (from == to) return;
  text.erase(from, to - from);
  _caret = from;
  change(text);
}

void InputField::press(Key key) {
  switch (key) {
    case Key::Left:
      _caret = before(text, _caret);
      break;
    case Key::Right:
      _caret = behind(text, _caret);
      break;
    case Key::Home:
      _caret = 0;
      break;
    case Key::End:
      _caret = text.size();
      break;
    case Key::Backspace:
      erase(before(text, _caret), _caret);
      break;
    case Key::Delete:
      erase(_caret, behind(text, _caret));
      break;
    case Key::Enter:
      if (lines == Lines::ManyTyped) return type("\n");
      submit(text);
      endEditing();
      break;
    default:
      break;
  }
}

void InputField::onLateStep() {
  Control::onLateStep();
  if (label) {
    const std::string& composing = input().composing();
    label->text = text;
    if (_editing && !composing.empty()) label->text.insert(_caret, composing);
  }
  if (placeholder) placeholder->setEnabled(text.empty() && !(label && !label->text.empty()));
  showCaret();
}

void InputField::showCaret() {
  if (!caret || !label) return;
  const bool shown = _editing && std::fmod(clock().frameTime(), kBlink) < kBlink / 2;
  caret->object().setActive(shown);
  if (!_editing) return;
  const Rect box = label->characterBox(uint32(_caret));
  const Vector3 at = label->object().localPosition();
  caret->setHeight(box.height);
  caret->object().setLocalPosition({at.x + box.x, at.y + box.center().y, 0});
}

}  // namespace morva
