/*
 * Lets players type into a field, while an entry from input() holds the raw text. beginEditing()
 * opens the entry, onStep() takes over what was typed, filtered by allowed(), and ends editing
 * once typing stops or something else is selected, and onLateStep() shows the text and the caret.
 * What is filtered or set from outside is written back, so that the entry and the field agree.
 * Listeners may end the editing, so _entry has to be tested again after takeTyped().
 */
#include "engine/ui/input_field.h"

#include <unicode/utf8.h>

#include "engine/base/clock.h"

namespace morva {
namespace {

constexpr double kBlink = 1;  // seconds from one showing of the caret to the next

// In UTF-8 the bytes behind a character's first one have the form 10xxxxxx.
bool continues(char byte) { return (byte & 0xC0) == 0x80; }

size_t characters(std::string_view text) {
  return size_t(std::ranges::count_if(text, [](char byte) { return !continues(byte); }));
}

int32 utf16Length(std::string_view text) {
  int32 length = 0;
  // A first byte from 0xF0 on begins a character of four bytes, which takes two units in UTF-16
  // and so counts twice.
  for (char byte : text) length += !continues(byte) + (uint8(byte) >= 0xF0);
  return length;
}

}  // namespace

char32_t typedDigit(char32_t typed) {
  // Full-width digits become plain ones. The 0 returned for anything else means that the character
  // is left out.
  if (typed >= U'０' && typed <= U'９') typed -= U'０' - U'0';
  return typed >= U'0' && typed <= U'9' ? typed : 0;
}

EnumNames<InputField::Lines> enumNames(InputField::Lines) {
  return {
      {"one", InputField::Lines::One},
      {"many", InputField::Lines::Many},
      {"many typed", InputField::Lines::ManyTyped},
  };
}

void InputField::onCreate() {
  Control::onCreate();
  _given = text;
  if (!label) return;
  label->rich = false;
  label->overflows = true;  // a long text, which moves with the caret
  if (lines != Lines::One) {
    label->wrap = true;
    for (auto& text : {label, placeholder})
      if (text) text->align = TextAlign::TopLeft;
  }
  // Where the label rests; showCaret() measures its shifts from here, so they don't add up.
  _labelPlace = label->rect().position();
}

void InputField::setTextSilently(const std::string& value) {
  text = _given = value;
  if (_entry) _entry->setText(value);
}
void InputField::setText(const std::string& value) {
  _given = value;
  if (text == value) return;
  // The text is in place before change() is called, so listeners already find the new one.
  setTextSilently(value);
  change(text);
}
void InputField::setPlaceholder(const std::string& value) {
  if (placeholder) placeholder->text = value;
}

void InputField::beginEditing() {
  if (_entry || !usable()) return;
  selectObject(object());
  const auto corners = rectOf(*this).corners();
  const Vector2 low = corners[0], size = corners[2] - low;
  _entry = input().type({.text = text,
                         .severalLines = lines == Lines::ManyTyped,
                         .place = {low.x, low.y, size.x, size.y}});
  _isReplaced = integersOnly;
}

void InputField::endEditing() {
  // May call listeners that end the editing themselves; then the exchange below finds no entry and
  // nothing is reported twice.
  if (_entry) _entry->keepComposed(), takeTyped();
  auto entry = std::exchange(_entry, nullptr);
  if (!entry) return;
  const bool submitted = entry->state() == TextEntry::State::Done;
  _cancelled = entry->state() == TextEntry::State::Cancelled;
  if (entry->typing()) entry->finish();
  if (selectedObject() == Ref<SceneObject>(object())) selectObject(nullptr);
  if (submitted) submit(text);
  endEdit(text);
}

void InputField::onDisable() {
  Control::onDisable();
  // Hiding a field drops the entry without submit() or endEdit().
  if (auto entry = std::exchange(_entry, nullptr)) entry->cancel();
}

void InputField::onPointerClick(const Pointer& pointer) {
  // A click during editing places the cursor, so the number is edited and no longer replaced. The
  // first click leaves the flag alone, as beginEditing() sets it afterwards.
  if (_entry) _isReplaced = false;
  beginEditing();
  if (!_entry || !label) return;
  selectObject(object());
  _entry->setCursor(label->gapAt(label->rect().toLocal(pointer.position)));
}

void InputField::onStep() {
  if (!_entry) return;
  takeTyped();
  if (!_entry) return;  // whoever heard of the change ended it
  if (!_entry->typing() || selectedObject() != Ref<SceneObject>(object())) endEditing();
}

void InputField::takeTyped() {
  const std::string& typed = _entry->text();
  if (typed == text) return;
  // Finds the one stretch that differs: text "1234" and typed "12x34" share two bytes in front and
  // two behind, so "x" was added. Both ends step back to whole characters, and the end may not
  // reach into what the front has matched: "aa" and "aaa" give one added "a".
  const size_t most = std::min(typed.size(), text.size());
  size_t same = 0, sameEnd = 0;
  while (same < most && typed[same] == text[same]) ++same;
  while (same > 0 && same < typed.size() && continues(typed[same])) --same;
  while (sameEnd < most - same &&
         typed[typed.size() - 1 - sameEnd] == text[text.size() - 1 - sameEnd])
    ++sameEnd;
  while (sameEnd > 0 && continues(typed[typed.size() - sameEnd])) --sameEnd;

  // Just the first change can replace, and only if it made the text longer: "50" with a 7 behind
  // it becomes "7", while deleting edits the old number.
  const bool isAll = std::exchange(_isReplaced, false) && typed.size() > text.size();
  const std::string before = isAll ? "" : typed.substr(0, same),
                    behind = isAll ? "" : typed.substr(typed.size() - sameEnd);
  const std::string added = typed.substr(same, typed.size() - same - sameEnd);
  const std::string middle = allowed(added, before, behind);
  const std::string result = before + middle + behind;
  if (result != typed) {
    // The entry still holds the refused characters; without this they would come back with the
    // next step.
    _entry->setText(result);
    _entry->setCursor(before.size() + middle.size());
    if (screenKeyboardShown()) _entry->refuse(characters(added) - characters(middle));
  }
  if (result != std::exchange(text, result)) change(text);
}

std::string InputField::allowed(std::string_view typed, const std::string& before,
                                const std::string& behind) const {
  std::string result;
  // The limit counts UTF-16 units, and the text that stays has its share.
  int32 length = utf16Length(before) + utf16Length(behind);
  const auto* bytes = reinterpret_cast<const uint8_t*>(typed.data());
  for (size_t at = 0; at < typed.size();) {
    UChar32 character;
    U8_NEXT(bytes, at, typed.size(), character);
    // Malformed bytes come out negative and are dropped, like a zero.
    if (character <= 0) continue;
    // A minus passes only as the very first character of the whole text.
    const bool sign = character == '-' && before.empty() && result.empty();
    auto wanted = char32_t(character);
    if (integersOnly && !sign) wanted = typedDigit(wanted);
    for (auto& filter : filters)
      if (wanted) wanted = filter(wanted);
    if (!wanted) continue;
    length += wanted > 0xFFFF ? 2 : 1;
    // Ends here instead of skipping, so that no later, shorter character slips in behind one that
    // didn't fit.
    if (characterLimit > 0 && length > characterLimit) break;
    char encoded[4];
    int32_t size = 0;
    U8_APPEND_UNSAFE(encoded, size, UChar32(wanted));
    result.append(encoded, size_t(size));
  }
  return result;
}

void InputField::onLateStep() {
  if (label) {
    std::string shown = text;
    // Characters still being composed are shown at the cursor but don't enter text yet.
    if (_entry) shown.insert(std::min(_entry->cursor(), text.size()), _entry->composing());
    label->text = shown;
  }
  if (placeholder) placeholder->setEnabled(text.empty() && !(label && !label->text->empty()));
  if (label) showCaret();
}

/// A text that is larger than its field shows the part around the caret.
void InputField::showCaret() {
  const Rect area = label->rect().area();
  const size_t end = _entry ? _entry->cursor() + _entry->composing().size() : 0;
  Rect box = _entry ? label->characterBox(uint32(end)) : Rect{};
  if (lines != Lines::One) box.x = std::min(box.x, area.right());  // blanks may stand over
  Vector2 shift;
  // For an area from 0 to 100 and a caret at 130 the label moves by -30; for a caret at -5 it
  // moves by 5.
  if (_entry) shift.x = std::max(std::min(0.f, area.right() - box.x), area.x - box.x);
  if (_entry && lines != Lines::One)
    shift.y = std::min(std::max(0.f, area.y - box.y), area.top() - box.top());
  label->rect().setPosition(_labelPlace + shift);

  if (!caret) return;
  caret->object().setActive(_entry && std::fmod(clock().frameTime(), kBlink) < kBlink / 2);
  if (!_entry) return;
  // Read after the label was moved, so the caret follows the shift.
  const Vector3 at = label->object().localPosition();
  caret->setHeight(box.height);
  caret->object().setLocalPosition({at.x + box.x, at.y + box.center().y, 0});
}

}  // namespace morva
