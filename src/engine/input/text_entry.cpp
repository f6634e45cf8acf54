/*
 * Edits a UTF-8 text at a byte cursor that rests between characters. Keys and typed text change it
 * directly, while a word still being composed stays apart until it is inserted or the entry ends.
 * Ending hands such a word to Input as well, which recognises it if the input method commits it
 * later.
 */
#include "engine/input/text_entry.h"

#include <algorithm>

#include "engine/input/input.h"

namespace morva {
namespace {

/// In the middle of a character's bytes.
bool continues(const std::string& text, size_t place) {
  return place < text.size() && (text[place] & 0xC0) == 0x80;
}

}  // namespace

// For "aé", 3 bytes long, before(3) skips the second byte of é and gives 1; at 0 it stays.
size_t TextEntry::before(size_t place) const {
  if (place > 0) --place;
  while (place > 0 && continues(_text, place)) --place;
  return place;
}
size_t TextEntry::behind(size_t place) const {
  if (place < _text.size()) ++place;
  while (continues(_text, place)) ++place;
  return place;
}

void TextEntry::setText(std::string text) {
  _text = std::move(text);
  setCursor(_cursor);
}
void TextEntry::setCursor(size_t cursor) {
  _cursor = std::min(cursor, _text.size());
  if (continues(_text, _cursor)) _cursor = before(_cursor);
}

void TextEntry::insert(std::string_view typed) {
  _composing.clear();
  _isUntouched = false;
  for (char c : typed) {
    // Bytes of longer characters are negative where char is signed, so c >= 0 spares them.
    if (c == '\n' ? !_severalLines : (c >= 0 && c < ' ') || c == 0x7F) continue;
    _text.insert(_cursor++, 1, c);
  }
}

void TextEntry::keepComposed() {
  if (_composing.empty()) return;
  // A copy, because insert clears _composing while still reading its argument.
  const std::string composed = _composing;
  insert(composed);
  input().keep(composed);
}

bool TextEntry::takeBackRefused() {
  // Past _refusedAt, the backspace is meant for something typed later.
  if (_refused == 0 || _cursor > _refusedAt) return false;
  --_refused;
  return true;
}

void TextEntry::press(Key key) {
  if (key != Key::Back) _isUntouched = false;
  switch (key) {
    case Key::Back:
      return cancel();
    case Key::Enter:
      return _severalLines ? insert("\n") : finish();
    case Key::Backspace:
      if (size_t from = before(_cursor); from < _cursor) {
        _text.erase(from, _cursor - from);
        _cursor = from;
        // Follows the cursor back; otherwise a letter typed here afterwards would pass for a
        // refused one.
        _refusedAt = std::min(_refusedAt, _cursor);
      }
      return;
    case Key::Delete:
      _text.erase(_cursor, behind(_cursor) - _cursor);
      return;
    case Key::Left:
      _cursor = before(_cursor);
      return;
    case Key::Right:
      _cursor = behind(_cursor);
      return;
    case Key::Up:
    case Key::Home:
      _cursor = 0;
      return;
    case Key::Down:
    case Key::End:
      _cursor = _text.size();
      return;
    case Key::Count:
      return;
  }
}

void TextEntry::end(State state) {
  // The first end counts: cancelling a finished entry leaves it Done.
  if (typing()) _state = state;
  keepComposed();
}

}  // namespace morva
