// A text while a player types it.
#pragma once
#include <string>
#include <string_view>

#include "engine/math/vector.h"

namespace morva {

enum class Key;

class TextEntry {
 public:
  enum class State { Typing, Done, Cancelled };
  struct Start {
    std::string text{};
    bool severalLines = false;  // Enter begins a new one instead of ending the text
    Rect place{};               // of the field, in pixels of the screen, y up
  };

  explicit TextEntry(Start start)
      : _text(std::move(start.text)), _cursor(_text.size()), _severalLines(start.severalLines) {}

  State state() const { return _state; }
  bool typing() const { return _state == State::Typing; }
  const std::string& text() const { return _text; }
  /// The player has typed nothing yet.
  bool untouched() const { return _isUntouched; }
  size_t cursor() const { return _cursor; }  // in bytes, always between two characters
  /// What an input method still works on. It stands at the cursor and isn't part of the text yet.
  const std::string& composing() const { return _composing; }

  /// Replaces the text, such as by one cut to a limit. The cursor stays as near as it can.
  void setText(std::string text);
  void setCursor(size_t cursor);
  /// So many of the characters that were typed last have no place in the text. A phone's keyboard
  /// has them in its word all the same, and takes them back when it writes that anew.
  void refuse(size_t characters) {
    if (characters > 0) _refused += characters, _refusedAt = _cursor;
  }
  /// What the field shows stays there, though the input method isn't done with it.
  void keepComposed();
  void finish() { end(State::Done); }
  void cancel() { end(State::Cancelled); }

  // Input's side.
  void insert(std::string_view typed);
  void compose(std::string_view text) {
    _composing = text;
    if (!text.empty()) _isUntouched = false;
  }
  void press(Key key);
  /// Whether a backspace before a word that is written anew is for something refused.
  bool takeBackRefused();

 private:
  void end(State state);
  size_t before(size_t place) const;
  size_t behind(size_t place) const;

  std::string _text, _composing;
  size_t _cursor, _refused = 0, _refusedAt = 0;
  bool _severalLines, _isUntouched = true;
  State _state = State::Typing;
};

}  // namespace morva
